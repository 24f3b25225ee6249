// What the sun sees.
#include "Place.glsl"

void main() {
    gl_Position = clipPlace(worldPlace());
    // Things between the sun and the mapped land count too.
    gl_Position.z = max(gl_Position.z, -1.0);
}
