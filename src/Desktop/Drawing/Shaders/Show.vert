#include "Sheet.glsl"
