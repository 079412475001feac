/*
 * Lists the frame fields of QualityFrames for the engine's data descriptions.
 */
#pragma once

#include "engine/assets/AssetReferences.h"
#include "engine/data/Describe.h"
#include "screens/choices/QualityFrames.h"

DESCRIBE(Ashvane::QualityFrames, (), QualityWhite, QualityBlue, QualityPurple, QualityOrange, QualityRed,
         QualityDouble);
