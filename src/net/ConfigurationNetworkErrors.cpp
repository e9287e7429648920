#include "net/ConfigurationNetworkErrors.h"

extern const Catalogue configurationNetworkCatalogue{configurationNetworkError};
