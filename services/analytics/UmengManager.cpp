#include "services/analytics/UmengManager.h"

void UmengManager::setUserLevel(int) {}
void UmengManager::startLevel(const std::string&) {}
void UmengManager::finishLevel(const std::string&) {}
void UmengManager::failLevel(const std::string&) {}
void UmengManager::exitLevel(const std::string&) {}
void UmengManager::pay(float, float) {}
void UmengManager::pay(float, const std::string&, float, int) {}
void UmengManager::buy(const std::string&, float, int) {}
void UmengManager::use(const std::string&, float, int) {}
void UmengManager::bonus(float, UmengBonusType) {}
void UmengManager::bonus(const std::string&, float, int, UmengBonusType) {}
void UmengManager::event(const std::string&) {}
void UmengManager::event(const std::string&, const std::string&) {}
void UmengManager::event(const std::string&, const std::map<std::string, std::string>&) {}
void UmengManager::event(const std::string&, const std::map<std::string, std::string>&, int) {}
