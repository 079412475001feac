#pragma once

// Include this to read and write all types of Form.h except classes with kinds (Kinds.h).
#include "engine/data/Containers.h"
#include "engine/data/Form.h"
#include "engine/data/Members.h"
#include "engine/data/Values.h"
