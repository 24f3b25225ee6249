// Faces of one colour under sun and sky.
#include "Light.glsl"
#include "Place.glsl"
uniform vec4 tint;
#ifdef WATER
// The last corner speaks for its whole face.
#define SIDE flat
#else
#define SIDE
#endif
SIDE out vec4 shadedColor;
#ifdef SHADOWS
uniform vec4 shadowClip[4];
// Metres that a point steps off its face to be compared.
uniform float lift;
SIDE out vec3 sunlitColor;
out vec3 shadowPlace;
#endif
#ifdef MIRROR
out vec3 world;
flat out vec3 face;
SIDE out vec4 mirroredSky;
#endif
#if defined(FADE) || defined(MELT)
out float far;
uniform vec2 fade;
#endif
#ifdef TEXTURE
uniform vec2 textureOffset;
#endif
#if defined(TEXTURE) || defined(BLOB)
out vec2 texturePlace;
#endif

#ifdef LAMP
uniform vec3 lampPlace, lampLight;
#endif

void main() {
#ifndef MIRROR
    vec3 world;
#endif
    world = worldPlace();
#ifdef UNLIT
    worldNormal = vec3(0.0, 1.0, 0.0);
#endif
#ifdef WATER
    vec2 wave = vec2(time * 1.3 + world.x * 0.9 + world.z * 0.4, time * 1.7 - world.x * 0.5 + world.z * 1.1);
    world.y += 0.05 * sin(wave.x) + 0.04 * sin(wave.y);
    worldNormal = normalize(vec3(-0.16 * cos(wave.x) + 0.12 * cos(wave.y), 1.0, -0.10 * cos(wave.x) - 0.18 * cos(wave.y)));
#endif
    gl_Position = clipPlace(world);
    vec3 way = world - eye;
    float distance = length(way);
    way /= distance;
    vec3 sunlit, shaded;
    shade(worldNormal, color.rgb * tint.rgb, color.a, way, sunlit, shaded);
#ifdef LAMP
    vec3 lamp = color.rgb * lampLight * max(dot(worldNormal, normalize(lampPlace - world)), 0.0);
    sunlit += lamp;
    shaded += lamp;
#endif
    vec3 sky = skyAt(way);
    float hidden = airAt(world, distance);
#ifndef LIGHT
    // What shines by itself is seen farther through the air, and with it all that harms.
    hidden *= mix(hidden, 1.0, clamp(color.a * 4.0 - 3.0, 0.0, 1.0));
#endif
#ifdef MELT
    // What hangs over the road goes as it passes. Its corners know how far they are from its middle, so that all of it goes at once.
    far = dot((world + extra.y * depthAxis() - eye).xz, normalize(clip[3].xz));
#elif defined(FADE)
    far = distance;
#ifdef MIRROR
    // The air closes around it before the last of it goes.
    hidden = max(hidden, smoothstep(fade.x, mix(fade.x, fade.y, 0.7), distance));
#endif
#endif
    float alpha = tint.a;
#ifdef CLOUD
    alpha -= extra.y;
#endif
#if defined(WATER) || defined(MIRROR)
    vec3 mirrored = reflect(way, worldNormal);
    mirrored.y = abs(mirrored.y);
    float slant = 1.0 - max(dot(worldNormal, -way), 0.0);
    float mirrors = 0.12 + 0.7 * slant * slant * slant;
#ifdef MIRROR
    // Whoever sees more than sky in it sees it more clearly.
    mirrors = min(1.0, mirrors * 1.25);
#endif
#ifdef MIRROR
    // What mirrors is clear and deep. A pale sky would take the colour from ice and the far sea: they mirror only what stands around them.
#ifdef WATER
    const float depth = 1.2;
#else
    const float depth = 1.5;
#endif
    shaded = max(mix(vec3(dot(shaded, vec3(0.30, 0.59, 0.11))), shaded, depth), 0.0);
    sunlit = max(mix(vec3(dot(sunlit, vec3(0.30, 0.59, 0.11))), sunlit, depth), 0.0);
#endif
#ifdef WATER
    shaded = mix(shaded, skyAt(mirrored), mirrors);
    sunlit = mix(sunlit, skyAt(mirrored), mirrors);
#endif
    sunlit += 0.33 * picture(sunColor) * pow(max(dot(mirrored, sunWay), 0.0), 40.0);
#endif
#ifdef SKY
    // Never nearer than anything else, and never too far.
    gl_Position.z = gl_Position.w * 0.99999;
    hidden = extra.y;
    shaded = sunlit;
#endif
#ifdef MIRROR
    face = worldNormal;
    mirroredSky = vec4(skyAt(mirrored), mirrors * (1.0 - hidden));
#endif
#ifdef LIGHT
    // No face, only brightness; the opacity stands where others have their lit share.
    shaded = sunlit = color.rgb * tint.rgb;
    sky = vec3(0.0);
    alpha *= color.a;
#endif
#ifdef GLOW
    // Nobody looks through solid things: their opacity tells how bright they shine by themselves.
    alpha = (1.0 - color.a) * (1.0 - hidden);
#endif
#ifdef SHADOWS
    sunlitColor = mix(sunlit, sky, hidden);
    shadedColor = vec4(mix(shaded, sky, hidden), alpha);
    // A step off the face keeps it from shading itself.
    vec4 p = vec4(world + worldNormal * lift, 1.0);
    shadowPlace = vec3(dot(shadowClip[0], p), dot(shadowClip[1], p), dot(shadowClip[2], p)) * 0.5 + 0.5;
#else
    shadedColor = vec4(mix(sunlit, sky, hidden), alpha);
#endif
#ifdef TEXTURE
    texturePlace = extra + textureOffset;
#elif defined(BLOB)
    texturePlace = extra;
    shadedColor = vec4(0.05, 0.06, 0.10, 0.55 * tint.a * (1.0 - hidden));
#endif
}
