namespace Oravine.Engine.Native;

/// <summary>The code of the two programs that draw everything. All colours leave them premultiplied by alpha.</summary>
internal static class Shaders
{
    public const string FlatVertex = """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 color;
        uniform mat4 seen;
        out vec2 at;
        out vec4 tint;

        void main()
        {
            at = uv;
            tint = vec4(color.rgb * color.a, color.a);
            gl_Position = seen * vec4(position, 1.0);
        }
        """;

    public const string FlatFragment = """
        #version 330
        in vec2 at;
        in vec4 tint;
        uniform sampler2D picture;
        uniform vec4 dark;
        uniform vec4 light;
        uniform int recolor;
        uniform float cover;
        uniform vec4 fade;
        out vec4 result;

        void main()
        {
            vec4 color = texture(picture, at);
            if (recolor == 1)
            {
                float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114)) / max(color.a, 0.001);
                vec4 tone = mix(dark, light, grey);
                color = vec4(tone.rgb * tone.a, tone.a) * color.a;
            }
            result = color * tint;
            result.a *= cover;
            if (fade.z > 0.0)
                result *= clamp((fade.x - gl_FragCoord.x) / fade.z, 0.0, 1.0);
            if (fade.w > 0.0)
                result *= clamp((gl_FragCoord.y - fade.y) / fade.w, 0.0, 1.0);
        }
        """;

    public const string BodyVertex = """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec2 uv;
        layout(location = 3) in float shade;
        layout(location = 4) in vec4 placeX;
        layout(location = 5) in vec4 placeY;
        layout(location = 6) in vec4 placeZ;
        layout(location = 7) in vec4 color;
        layout(location = 8) in vec4 extra;
        layout(location = 9) in vec3 dye;
        uniform mat4 seen;
        uniform int shading;
        out vec3 world;
        out vec3 facing;
        out vec2 at;
        out float free;
        out vec4 tint;
        flat out vec4 more;

        void main()
        {
            vec3 x = vec3(placeX.x, placeY.x, placeZ.x);
            vec3 y = vec3(placeX.y, placeY.y, placeZ.y);
            vec3 z = vec3(placeX.z, placeY.z, placeZ.z);
            facing = normalize(cross(y, z) * normal.x + cross(z, x) * normal.y + cross(x, y) * normal.z);
            vec4 local = vec4(position, 1.0);
            world = vec3(dot(placeX, local), dot(placeY, local), dot(placeZ, local));
            if (shading == 2)
                world += facing * extra.x;
            at = uv;
            free = shade;
            tint = vec4(color.rgb * (1.0 - dye), color.a);
            more = extra;
            gl_Position = seen * vec4(world, 1.0);
        }
        """;

    public const string BodyFragment = """
        #version 330
        in vec3 world;
        in vec3 facing;
        in vec2 at;
        in float free;
        in vec4 tint;
        flat in vec4 more;
        uniform sampler2D picture;
        uniform sampler2D tones;
        uniform int shading;
        uniform int toned;
        uniform vec3 eye;
        uniform vec3 farEye;
        out vec4 result;

        const vec3 toLight = normalize(vec3(-0.45, 1.0, 0.55));
        const vec3 shadeTint = vec3(0.62, 0.55, 0.78);

        void main()
        {
            // Along a ribbon the picture repeats, and may flow.
            vec4 surface = texture(picture, shading == 3 ? vec2(at.x, fract(at.y * more.z - more.w)) : at);
            vec4 color = vec4(tint.rgb * surface.rgb * tint.a, tint.a * surface.a);
            if (shading == 1 || shading == 2)
            {
                result = color;
                return;
            }
            if (shading == 3 && (more.y > 0.5 ? 1.0 - at.y : at.y) > more.x)
                discard;

            vec3 normal = normalize(facing);
            vec3 toEye = normalize(eye - world);
            float facingLight = max(dot(normal, toLight), 0.0);
            float bright = (0.46 + 0.62 * facingLight) * mix(0.7, 1.0, free);
            // Neighbouring cells differ a little, like tiles laid by hand.
            if (shading == 0 && more.w > 0.5)
                bright *= 0.97 + 0.06 * fract(sin(dot(more.xy, vec2(12.9898, 78.233))) * 43758.5453);
            vec3 shaded = toned == 1
                ? texture(tones, vec2(clamp(bright, 0.02, 0.98), 0.5)).rgb * tint.a
                : color.rgb * mix(shadeTint, vec3(1.02), clamp((bright - 0.4) / 0.56, 0.0, 1.0));

            // The highlight is that of a far eye, so that equal toys shine alike wherever they stand.
            vec3 middle = normalize(toLight + farEye);
            // Level tops keep their pure colour; only edges shine.
            float glint = max(pow(max(dot(normal, middle), 0.0), 48.0) - 0.27, 0.0) * 0.48 * free;
            float rim = pow(1.0 - max(dot(normal, toEye), 0.0), 3.0) * 0.12 * free;
            result = vec4(shaded + (glint + rim) * color.a, color.a);
        }
        """;
}
