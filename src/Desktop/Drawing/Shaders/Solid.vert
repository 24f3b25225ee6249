// Faces of one colour under sun and sky.
#include "Light.glsl"
#include "Place.glsl"
uniform vec4 tint;
out vec4 shadedColor;
#ifdef SHADOWS
uniform vec4 shadowClip[4];
out vec3 sunlitColor, shadowPlace;
#endif
#ifdef FADE
out float far;
#endif
#ifdef TEXTURE
uniform vec2 textureOffset;
out vec2 texturePlace;
#endif

void main() {
    vec3 world = worldPlace();
    gl_Position = clipPlace(world);
    vec3 way = world - eye;
    float distance = length(way);
    way /= distance;
    vec3 sunlit, shaded;
    shade(worldNormal, color.rgb * tint.rgb, color.a, way, sunlit, shaded);
    vec3 sky = skyAt(way);
    float hidden = airAt(world, distance);
#ifdef GLOW
    // Nobody looks through solid things: their opacity tells how bright they shine by themselves.
    float alpha = (1.0 - color.a) * (1.0 - hidden);
#else
    float alpha = tint.a;
#endif
#ifdef SHADOWS
    sunlitColor = mix(sunlit, sky, hidden);
    shadedColor = vec4(mix(shaded, sky, hidden), alpha);
    // A step off the face keeps it from shading itself.
    vec4 p = vec4(world + worldNormal * 0.04, 1.0);
    shadowPlace = vec3(dot(shadowClip[0], p), dot(shadowClip[1], p), dot(shadowClip[2], p)) * 0.5 + 0.5;
#else
    shadedColor = vec4(mix(sunlit, sky, hidden), alpha);
#endif
#ifdef FADE
    far = distance;
#endif
#ifdef TEXTURE
    texturePlace = extra + textureOffset;
#endif
}
