#pragma once

#include "engine/data/Read.h"
#include "kit/assets/settings/BundleGroup.h"

DESCRIBE(Halvexkit::Asset::BundleState, (), Path, InInitialPacket, FromOutside, NameOutside, GroupOutside, PathOutside);
DESCRIBE(Halvexkit::Asset::BundleGroup, (), GroupName, Version, GroupIndex, Paths, UpdateWholeAB);
