#include "app/startup/LoadingCloud.h"

LoadingCloud* LoadingCloud::create(LoadingCloudType, Builder) { return nullptr; }
