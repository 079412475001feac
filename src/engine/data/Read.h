#pragma once

// Everything that Read and Write of Form.h understand, but for classes with kinds (Kinds.h).
#include "engine/data/Containers.h"
#include "engine/data/Form.h"
#include "engine/data/Members.h"
#include "engine/data/Values.h"
