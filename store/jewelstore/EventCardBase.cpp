#include "store/jewelstore/EventCardBase.h"

IAPProduct* EventCardBase::getProduct() const { return nullptr; }
void EventCardBase::disableMenu() {}
void EventCardBase::dismiss() {}
