in vec4 paint;
in vec2 at;
flat in int look;
out vec4 pixel;

void main() {
    float out_ = length(at), share;
    int form = look & 3;
    if (form == 0) share = smoothstep(1.0, 0.1, out_);
    else if (form == 1) {
        // Four rays around a bright middle.
        vec2 ray = sqrt(abs(at));
        share = min(1.0, 2.5 * max(0.0, 1.0 - ray.x - ray.y) + smoothstep(0.35, 0.0, out_));
    }
    else {
        // A bright rim that fades inwards.
        share = smoothstep(0.55, 0.96, out_);
        share *= share * share * smoothstep(1.0, 0.95, out_);
    }
    share *= paint.a;
    pixel = vec4(paint.rgb * share, look >= 4 ? 0.0 : share);
}
