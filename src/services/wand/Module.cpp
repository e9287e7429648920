/*
 * Lists what the wand service needs at start: the line module below it and the catalogues of its
 * own parts. The catalogues are defined with extern in their source files, because a plain const
 * object would be invisible here.
 */
#include "services/wand/Module.h"

#include "services/wand/line/Module.h"

extern const Catalogue wandServiceCatalogue, connectionToProbeCatalogue, connectionToTarnCatalogue, buttonsCatalogue,
    beeperCatalogue, feedbackLedCatalogue, threeColouredLedCatalogue, tipCatalogue, temperaturesCatalogue;

constinit const Module wandModule{
    "wand",
    {&wandLineModule},
    {&wandServiceCatalogue, &connectionToProbeCatalogue, &connectionToTarnCatalogue, &buttonsCatalogue,
     &beeperCatalogue, &feedbackLedCatalogue, &threeColouredLedCatalogue, &tipCatalogue, &temperaturesCatalogue}};
