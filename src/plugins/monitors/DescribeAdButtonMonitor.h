/*
 * Describes the base that both placement monitors name in their own descriptions.
 */
#pragma once

#include "engine/data/Describe.h"
#include "plugins/monitors/AdButtonMonitor.h"

DESCRIBE(Halvexkit::AdButtonMonitor, (), placementId);
