// Sky, and the air that hides far things in its colour. Ways are of length 1.
uniform vec3 eye, sunWay, sunColor, horizon, middleSky, highSky;
// Where the air begins to hide things, 1 / the length until it hides all, the height of the path, the most it hides.
uniform vec4 air;

vec3 skyAt(vec3 way) {
    float up = max(way.y, 0.0);
    vec3 color = mix(mix(horizon, middleSky, smoothstep(0.02, 0.24, up)), highSky, smoothstep(0.2, 0.8, up));
    float sun = max(dot(way, sunWay), 0.0);
    float near = sun * sun * sun;
    return color + sunColor * (0.05 * near + 0.10 * near * near * near * near);
}

float airAt(vec3 place, float far) {
    float hidden = clamp((far - air.x) * air.y, 0.0, 1.0);
    float below = clamp((air.z - 1.0 - place.y) * 0.07, 0.0, 1.0);
    hidden = hidden * (2.0 - hidden);
    return air.w * (1.0 - (1.0 - hidden) * (1.0 - below * (2.0 - below)));
}
