// Where a corner stands in the world.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 extra;
layout(location = 4) in float bone;
uniform vec4 clip[4];
uniform float time;
#ifdef BONES
uniform vec4 place[192];
#else
uniform vec4 place[3];
#endif

vec3 worldNormal;

#ifdef BONES
#define AT (int(bone) * 3)
#else
#define AT 0
#endif

// The third axis of what the corner belongs to.
vec3 depthAxis() { return vec3(place[AT].z, place[AT + 1].z, place[AT + 2].z); }

vec3 worldPlace() {
    int at = AT;
    vec4 x = place[at], y = place[at + 1], z = place[at + 2], p = vec4(position, 1.0);
    vec3 world = vec3(dot(x, p), dot(y, p), dot(z, p));
    worldNormal = normalize(vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal)));
#if !defined(TEXTURE) && !defined(BLOB)
    // The wind comes in gusts that travel across the land.
    float gust = time * 1.9 - world.x * 0.35 - world.z * 0.5;
    world += extra.x * vec3(sin(gust) + 0.5 * sin(gust * 2.7 + position.y), 0.25 * sin(gust * 1.7 + position.x * 3.0), cos(gust * 0.8));
#endif
    return world;
}

vec4 clipPlace(vec3 world) {
    vec4 p = vec4(world, 1.0);
    return vec4(dot(clip[0], p), dot(clip[1], p), dot(clip[2], p), dot(clip[3], p));
}
