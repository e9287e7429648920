/*
 * Starts wxWidgets once and keeps it running until the program ends.
 */
#include <wx/init.h>

void StartTestedModules() { static const wxInitializer toolkit; }
