in vec2 at;
out vec4 pixel;
uniform vec2 point;

#ifndef PLAIN
#include "Depth.glsl"
#endif
#ifdef OPEN
#include "Air.glsl"
uniform float strength;

// The sky where nothing hides it, brightest around the sun.
void main() {
    float open = 0.0;
    for (int i = 0; i < 4; i++)
        open += step(1.0, texture(depths, at + (vec2(i & 1, i >> 1) * 2.0 - 1.0) * point).r);
    float sun = max(dot(normalize(wayAt(at)), sunWay), 0.0);
    pixel = vec4(open * 0.25 * strength * pow(sun, 5.0) * sunColor / max(sunColor.r, max(sunColor.g, sunColor.b)), 1.0);
}
#else
uniform sampler2D source;
uniform vec2 sun, reach;

void main() {
    vec2 way = (sun - at) * reach.x;
    way *= min(1.0, reach.y / length(way));
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 16; i++) {
        vec2 place = at + way * (float(i) / 16.0);
        sum += texture(source, place).rgb;
    }
    pixel = vec4(sum / 16.0, 1.0);
#ifdef LAST
    // They stand out before near things; over far ones, which the air brightens already, they would be a veil.
    pixel.rgb *= smoothstep(40.0, 12.0, farAt(at));
#endif
}
#endif
