#include "store/jewelstore/JewelStoreAlert.h"

JewelStoreAlert* JewelStoreAlert::create(Source) { return nullptr; }
