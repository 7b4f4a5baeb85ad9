// The average of the picture around each point, nearer ones counting more.
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform vec2 resolution;                // of the picture, in pixels
uniform float blurRadius;
uniform float sampleNum;                // to each side

void main() {
    if (blurRadius <= 0.0 || sampleNum <= 1.0) {
        gl_FragColor = texture2D(u_texture, v_texCoord) * v_color;
        return;
    }
    float step = blurRadius / sampleNum;
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (float x = -4.0; x <= 4.0; x += 1.0) {
        for (float y = -4.0; y <= 4.0; y += 1.0) {
            vec2 offset = vec2(x, y) * step;
            float weight = (blurRadius - abs(offset.x)) * (blurRadius - abs(offset.y));
            if (abs(offset.x) >= blurRadius || abs(offset.y) >= blurRadius) continue;
            sum += texture2D(u_texture, v_texCoord + offset / resolution) * weight;
            weights += weight;
        }
    }
    gl_FragColor = sum / weights * v_color;
}
