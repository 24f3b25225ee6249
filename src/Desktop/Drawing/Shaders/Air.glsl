// How bright light becomes a colour of the picture; and the sky, whose colour the air gives to far things.
// Ways are of length 1.
uniform vec3 eye, sunWay, sunColor, horizon, middleSky, highSky, deepAir;
// Where the air begins to hide things, 1 / the length until it hides all, the height of the path, the most it hides.
uniform vec4 air;

// Powers cost a processor more than all else here, so these curves stand in for them. They differ by less than a screen shows.
vec3 squeezed(vec3 light) { vec3 root = sqrt(light); return 0.996 * root + 0.077 * sqrt(root) - 0.073 * light; } // light ^ (1 / 2.2)
vec3 stretched(vec3 color) { return color * color * (0.376 + 0.889 * sqrt(color) - 0.265 * color); } // color ^ 2.2
vec3 lifted(vec3 color) { return color * (0.706 - 0.101 * color) + 0.395 * sqrt(color); } // color ^ 0.72

vec3 picture(vec3 light) {
    light *= 0.92;
    light = light * (1.0 + light * 0.12) / (1.0 + light * 0.62);
    vec3 color = squeezed(light);
    return max(mix(vec3(dot(color, vec3(0.30, 0.59, 0.11))), color, 1.18), 0.0);
}

vec3 skyAt(vec3 way) {
    vec3 color = mix(mix(horizon, middleSky, smoothstep(0.02, 0.24, way.y)), highSky, smoothstep(0.2, 0.8, way.y));
    color = mix(color, deepAir, smoothstep(0.0, -0.6, way.y));
    float sun = max(dot(way, sunWay), 0.0), near = sun * sun * sun;
    return min(lifted(color) + sunColor * (0.03 * near + 0.08 * near * near * near * near), 1.0);
}

float airAt(vec3 place, float far) {
    float hidden = clamp((far - air.x) * air.y, 0.0, 1.0);
    float below = clamp((air.z - 1.0 - place.y) * 0.07, 0.0, 1.0);
    hidden = hidden * (2.0 - hidden);
    return air.w * (1.0 - (1.0 - hidden) * (1.0 - below * (2.0 - below)));
}
