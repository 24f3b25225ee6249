/*
 * Renders a scene on the processor into arrays of points and shrinks the result into an image.
 * Take runs it all on a new instance: sky over every point, far rings in queue order, a shadow map
 * seen from the sun, then near things tested by depth, and Develop last. Shadows must be complete
 * before near things are drawn, since Draw looks them up. The land's light and air come from
 * Surroundings.Current, so a caller sets them before Take.
 */
using SkiaSharp;

namespace Content;

/// <summary>Draws a place outdoors point by point, in the light, air and shadows that the game's window gives it.</summary>
sealed class Photograph
{
    /// <summary>
    /// Twice the width and height gives four points for each one of the result, which smooths
    /// edges. The shadow map spreads 96 metres over 2048 points, about 5 cm each.
    /// </summary>
    const int Fineness = 2,
        ShadowSize = 2048;

    /// <summary>Shadows are cast within so many metres around a place ahead of the camera.</summary>
    const float ShadowReach = 48,
        ShadowAhead = 40;

    /// <summary>Metres by which something must be nearer to the sun to take it from a face.</summary>
    const float ShadowStep = 0.12f;
    /// <summary>
    /// Replaces sun and surroundings where a colour's lit share is 0.
    /// </summary>
    static readonly Vector3 _ownLight = new(1.9f);

    readonly Surroundings _land = Surroundings.Current;
    readonly Camera _eye;
    readonly Matrix4x4 _view,
        _toSun;
    readonly Vector3 _sun,
        _sunWay;
    readonly int _width,
        _height;
    /// <summary>
    /// Row by row from the top, at y * _width + x, as finished picture colours rather than light.
    /// </summary>
    readonly Vector3[] _points;
    /// <summary>
    /// Both start at 0, which means empty: a near face has 1 / metres above 0, and heights on the
    /// shadow map count up from 0.
    /// </summary>
    readonly float[] _near,
        _sunlit = new float[ShadowSize * ShadowSize];

    /// <param name="Near">1 / the metres ahead, which grows evenly over the picture.</param>
    readonly record struct Corner(Vector2 At, float Near, Vector3 Sunlit, Vector3 Shaded, Vector3 FromSun);

    Photograph(Camera eye, int width, int height)
    {
        _eye = eye;
        _view = eye.View;
        _width = width * Fineness;
        _height = height * Fineness;
        (_points, _near) = (new Vector3[_width * _height], new float[_width * _height]);
        (_sun, _sunWay) = (Light(_land.Sun), Vector3.Normalize(_land.SunDirection));
        var middle = eye.Object.Position + Vector3.Transform(Vector3.UnitZ, eye.Object.Rotation) * ShadowAhead;
        // Moves the middle to the origin first, then turns the sun's way onto Z, so that a larger
        // Z is nearer to the sun.
        _toSun = Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Space.Look(_sunWay)));
    }

    /// <param name="far">The rings of the horizon, painted over each other behind everything.</param>
    /// <param name="near">What stands around; what reaches behind the camera is left out.</param>
    public static SKImage Take(Camera eye, int width, int height, SceneObject far, params SceneObject[] near)
    {
        var picture = new Photograph(eye, width, height);
        picture.DrawSky();
        // Rings neither read nor write depth, so only this order decides which covers which.
        foreach (var ring in far.AllBelow<MeshRenderer>().OrderBy(r => r.SharedMaterial!.RenderQueue))
            picture.Draw(ring, isFar: true);
        // The soft shadows under figures are left out, as real ones are cast here.
        var things = near.SelectMany(thing => thing.AllBelow<MeshRenderer>()).Where(t => t.SharedMaterial != Materials.Blob).ToList();
        foreach (var thing in things.Where(t => t.CastsShadow))
            picture.CastShadow(thing);
        // Halos add their light to what is behind them.
        foreach (var thing in things.OrderBy(t => t.SharedMaterial == Materials.Light))
            picture.Draw(thing, isFar: false);
        return picture.Develop(width, height);
    }

    void DrawSky()
    {
        for (int y = 0; y < _height; y++)
        for (int x = 0; x < _width; x++)
        {
            // Takes the middle of each point; height is flipped because rows count from the top
            // and the camera's picture from below.
            var place = _eye.FromPicture(new((x + 0.5f) / _width, 1 - (y + 0.5f) / _height, 1), (float)_width / _height);
            _points[y * _width + x] = SkyAt(Vector3.Normalize(place - _eye.Object.Position));
        }
    }

    void CastShadow(MeshRenderer thing)
    {
        var places = Places(thing, _toSun);
        for (int i = 0; i < places.Length; i += 3)
        {
            // The middle ahead of the camera lands on 1024, 1024, and 48 metres to either side on
            // an edge of the map.
            Vector3 a = OnShadow(places[i]),
                b = OnShadow(places[i + 1]),
                c = OnShadow(places[i + 2]);
            Triangles.Fill(a, b, c, ShadowSize, ShadowSize, (x, y, shares) =>
            {
                ref float sunlit = ref _sunlit[y * ShadowSize + x];
                // Keeps the height nearest to the sun, whatever order things are cast in.
                sunlit = MathF.Max(sunlit, Vector3.Dot(shares, new(a.Z, b.Z, c.Z)));
            });
        }
    }

    /// <summary>Heights towards the sun begin at 0, as deep as shadows reach.</summary>
    static Vector3 OnShadow(Vector3 fromSun) =>
        new((fromSun.X / ShadowReach + 1) * ShadowSize / 2, (fromSun.Y / ShadowReach + 1) * ShadowSize / 2, fromSun.Z + 4 * ShadowReach);

    /// <summary>
    /// What lies outside the map counts as sunlit. Inside, something 0.1 m nearer to the sun leaves
    /// a place lit, and 0.2 m shades it.
    /// </summary>
    bool IsSunlit(Vector3 place)
    {
        int x = (int)place.X,
            y = (int)place.Y;
        return x < 0 || y < 0 || x >= ShadowSize || y >= ShadowSize || place.Z + ShadowStep >= _sunlit[y * ShadowSize + x];
    }

    /// <summary>
    /// Keeps the mesh's order, so index i still fits its normals and colours, and each three places
    /// are one triangle.
    /// </summary>
    static Vector3[] Places(MeshRenderer thing, Matrix4x4 view) =>
        [.. thing.Mesh!.Positions.Select((at, i) => Vector3.Transform(Vector3.Transform(at, Portrait.Carrier(thing, i)), view))];

    void Draw(MeshRenderer thing, bool isFar)
    {
        var mesh = thing.Mesh!;
        var material = thing.SharedMaterial!;
        var places = Places(thing, Matrix4x4.Identity);
        bool isLight = material == Materials.Light,
            isWater = material == Materials.Water;
        for (int i = 0; i < places.Length; i += 3)
        {
            // The first corner's normal serves the whole face, which gives flat shading.
            var normal = Space.Unit(Vector3.TransformNormal(mesh.Normals[i], Portrait.Carrier(thing, i)));
            if (!material.DoubleSided && Vector3.Dot(normal, places[i] - _eye.Object.Position) > 0)
                continue;
            var (a, b, c) = (At(i), At(i + 1), At(i + 2));
            // Nothing is clipped: one corner too close or behind drops the whole triangle.
            if (a.Near <= 0 || b.Near <= 0 || c.Near <= 0)
                continue;
            Triangles.Fill(new(a.At, 0), new(b.At, 0), new(c.At, 0), _width, _height, (x, y, shares) =>
            {
                int at = y * _width + x;
                // 1 / metres runs evenly over the picture, so the plain shares are right for it,
                // though not yet for colours.
                float near = Vector3.Dot(shares, new(a.Near, b.Near, c.Near));
                if (!isFar && near <= _near[at])
                    return;
                // A halo takes its first corner's colour throughout and leaves the depth alone, so
                // halos behind each other all add up.
                if (isLight)
                {
                    _points[at] += a.Sunlit;
                    return;
                }
                // Turns shares of the picture into shares of the face. Halfway between corners at
                // 2 m and 10 m, near is 0.3 and the shares become 0.83 and 0.17, which is 3.3 m
                // away.
                shares *= new Vector3(a.Near, b.Near, c.Near) / near;
                bool isSunlit = isFar || IsSunlit(shares.X * a.FromSun + shares.Y * b.FromSun + shares.Z * c.FromSun);
                _points[at] = isSunlit
                    ? shares.X * a.Sunlit + shares.Y * b.Sunlit + shares.Z * c.Sunlit
                    : shares.X * a.Shaded + shares.Y * b.Shaded + shares.Z * c.Shaded;
                if (!isFar)
                    _near[at] = near;
            });

            Corner At(int corner)
            {
                var place = places[corner];
                var seen = Vector3.Transform(place, _view);
                var way = place - _eye.Object.Position;
                // The share of sky that covers the corner: rings carry it in their texture
                // coordinates, other things get it from distance and depth.
                float far = way.Length(),
                    hidden = isFar ? mesh.Uvs![corner].Y : AirAt(place, far);
                way /= far;
                uint packed = mesh.Colors[corner];
                Vector3 paint = new Vector3(packed & 255, packed >> 8 & 255, packed >> 16 & 255) / 255,
                    sky = SkyAt(way);
                // The top byte is no opacity but the share of light taken from outside; 0 glows by
                // itself.
                float lit = (packed >> 24) / 255f;
                // A halo fades to nothing in the air instead of towards the sky, because its
                // colour is added.
                var (sunlit, shaded) =
                    isLight ? (paint * lit * (1 - hidden), default)
                    : isWater ? Reflect(paint, lit, place, way)
                    : Shade(normal, paint, lit, way);
                if (!isLight)
                    (sunlit, shaded) = (Vector3.Lerp(sunlit, sky, hidden), Vector3.Lerp(shaded, sky, hidden));
                // Metres that one point covers at this depth.
                float high = _eye.HalfHeight(seen.Z, (float)_width / _height) / (_height / 2f);
                // A Near of 0 marks a corner that Draw must reject. The place for the shadow is
                // lifted 4 cm off the face, which with ShadowStep keeps a face from shading
                // itself.
                return new(
                    new(_width / 2f + seen.X / high, _height / 2f - seen.Y / high),
                    seen.Z > _eye.Near ? 1 / seen.Z : 0,
                    sunlit,
                    shaded,
                    OnShadow(Vector3.Transform(place + normal * 0.04f, _toSun))
                );
            }
        }
    }

    // The same light as in the window

    (Vector3 Sunlit, Vector3 Shaded) Shade(Vector3 normal, Vector3 paint, float lit, Vector3 way)
    {
        var color = Each(paint, c => MathF.Pow(c, 2.2f));
        // Faces looking down get the ground's light, those looking up the sky's, and upright ones
        // half of each and a little sun.
        var around =
            Vector3.Lerp(Light(_land.GroundLight), Light(_land.SkyLight), normal.Y * 0.5f + 0.5f)
            + _sun * 0.045f * (1 - MathF.Abs(normal.Y));
        // Grows towards 1 where a face is seen from its side, for a bright rim.
        float edge = 1 - MathF.Abs(Vector3.Dot(normal, way)),
            sun = Vector3.Dot(normal, _sunWay);
        around += _sun * (0.1f * edge * edge * edge * (0.6f + 0.4f * sun));
        Vector3 sunlit = Picture(color * Vector3.Lerp(_ownLight, around + _sun * MathF.Max(sun, 0), lit)),
            shaded = Picture(color * Vector3.Lerp(_ownLight, around, lit));
        // The brighter the land's shade, the weaker the shadows: at an average of 1 they vanish.
        return (sunlit, Vector3.Lerp(shaded, sunlit, (_land.Shade.R + _land.Shade.G + _land.Shade.B) / 3));
    }

    /// <summary>Waves that mirror the sky.</summary>
    (Vector3, Vector3) Reflect(Vector3 paint, float lit, Vector3 place, Vector3 way)
    {
        // Waves follow from the place in the world, so neighbouring triangles agree at shared
        // corners.
        Vector2 wave = new(place.X * 0.9f + place.Z * 0.4f, place.Z * 1.1f - place.X * 0.5f);
        var normal = Vector3.Normalize(
            new(0.12f * MathF.Cos(wave.Y) - 0.16f * MathF.Cos(wave.X), 1, -0.1f * MathF.Cos(wave.X) - 0.18f * MathF.Cos(wave.Y))
        );
        var (sunlit, shaded) = Shade(normal, paint, lit, way);
        var mirrored = Vector3.Reflect(way, normal);
        // A mirrored way that points down would read the deep air, so it is folded upwards.
        mirrored.Y = MathF.Abs(mirrored.Y);
        // From 0.12 when looking straight down on a wave to 0.82 along it.
        float slant = 1 - MathF.Max(-Vector3.Dot(normal, way), 0),
            mirrors = 0.12f + 0.7f * slant * slant * slant;
        var glitter = 0.33f * Picture(_sun) * MathF.Pow(MathF.Max(Vector3.Dot(mirrored, _sunWay), 0), 40);
        return (Vector3.Lerp(sunlit, SkyAt(mirrored), mirrors) + glitter, Vector3.Lerp(shaded, SkyAt(mirrored), mirrors));
    }

    /// <summary>
    /// The way must have length 1, as its Y is read as height and its product with the sun's way as
    /// closeness.
    /// </summary>
    Vector3 SkyAt(Vector3 way)
    {
        var color = Vector3.Lerp(
            Vector3.Lerp(Light(_land.Horizon), Light(_land.MiddleSky), Smooth(0.02f, 0.24f, way.Y)),
            Light(_land.HighSky),
            Smooth(0.2f, 0.8f, way.Y)
        );
        // The limits run downwards, which Smooth allows: a Y of -0.3 gives half, and 0 or more
        // gives none.
        color = Vector3.Lerp(color, Light(_land.DeepAir), Smooth(0, -0.6f, way.Y));
        float near = MathF.Pow(MathF.Max(Vector3.Dot(way, _sunWay), 0), 3);
        return Vector3.Min(Each(color, c => MathF.Pow(c, 0.72f)) + _sun * (0.03f * near + 0.08f * near * near * near * near), Vector3.One);
    }

    float AirAt(Vector3 place, float far)
    {
        float hidden = Math.Clamp((far - _land.FogStart) / (_land.FogEnd - _land.FogStart), 0, 1),
            below = Math.Clamp((_land.GroundHeight - 1 - place.Y) * 0.07f, 0, 1);
        // Multiplies what each kind of air leaves clear. If both shares are 0.5, each hides 0.75,
        // and together they hide 0.94 of FogStrength.
        return _land.FogStrength * (1 - (1 - hidden * (2 - hidden)) * (1 - below * (2 - below)));
    }

    /// <summary>
    /// Squeezes bright light, encodes it for the screen, then strengthens colours away from their
    /// grey, which can push a channel below 0 and so needs the lower limit.
    /// </summary>
    static Vector3 Picture(Vector3 light)
    {
        var color = Each(light * 0.92f, l => MathF.Pow(l * (1 + l * 0.12f) / (1 + l * 0.62f), 1 / 2.2f));
        return Vector3.Max(Vector3.Lerp(new(Vector3.Dot(color, new(0.3f, 0.59f, 0.11f))), color, 1.18f), default);
    }

    static float Smooth(float from, float to, float value)
    {
        float share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    static Vector3 Light(Color color) => new(color.R, color.G, color.B);

    static Vector3 Each(Vector3 color, Func<float, float> change) => new(change(color.X), change(color.Y), change(color.Z));

    SKImage Develop(int width, int height)
    {
        using var drawn = new SKBitmap(new SKImageInfo(_width, _height, SKColorType.Rgba8888, SKAlphaType.Premul));
        // The packed order, red in the lowest byte, matches Rgba8888 on a little-endian machine.
        uint[] pixels = [.. _points.Select(p => new Color(p.X, p.Y, p.Z).Packed)];
        System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.AsSpan()).CopyTo(drawn.GetPixelSpan());
        using var small = drawn.Resize(new SKSizeI(width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return SKImage.FromBitmap(small);
    }
}
