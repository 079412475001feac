/*
 * Names the fields of agents, areas and navigation settings that DESCRIBE covers; an agent's
 * destination, path and velocity are not among them.
 */
#pragma once

#include "engine/data/Describe.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavArea.h"
#include "engine/navigation/NavigationSettings.h"

DESCRIBE(Ashvane::Engine::NavAgent, (), AgentType, AreaMask, AvoidancePriority, Speed, TurnSpeed, Stopped);
DESCRIBE(Ashvane::Engine::NavArea, (), Area);

DESCRIBE(Ashvane::Engine::NavigationSettings::Agent, (), Name, Radius, Height, StepHeight);
DESCRIBE(Ashvane::Engine::NavigationSettings, (), Areas, Agents, Layers);
