namespace Oravine.Game.Interface.Widgets;

/// <summary>How the pattern of a sprite follows its size, for each way by itself.</summary>
public sealed record StretchTilingConfig
{
    /// <summary>How often the pattern lies in the sprite's first size. At 0 it is never repeated.</summary>
    public Vector2 TilingRate { get; init; } = new(1, 0);

    /// <summary>Sizes between which the pattern is stretched rather than repeated. Below them it is cut off.</summary>
    public Vector2 StretchZoneStart { get; init; } = new(3, 1);

    public Vector2 StretchZoneEnd { get; init; } = new(6, 2);

    /// <summary>At 1 the repetitions stay in the zone as they are at its end; above, they get fewer with the size.</summary>
    public Vector2 StretchRate { get; init; } = Vector2.One;
}

/// <summary>Repeats the pattern of a sprite that grows, and stretches it where a repetition more or less would be seen to jump.</summary>
/// <param name="liveUpdate">Whether the sprite is watched; otherwise only a new configuration counts.</param>
public sealed class StretchTiling(SpriteRenderer sprite, bool liveUpdate = true) : Component, ILateUpdate
{
    private const float Least = 0.001f;

    private readonly Vector2 _initialSize = sprite.Size;
    private StretchTilingConfig _config = new();
    private Vector2 _shownSize;

    public void Initialize(StretchTilingConfig config)
    {
        _config = config;
        Recompute();
    }

    public void LateUpdate()
    {
        if (liveUpdate && sprite.Size != _shownSize)
            Recompute();
    }

    protected override void OnCreate() => Recompute();

    private void Recompute()
    {
        _shownSize = sprite.Size;
        var tiling = new Vector2(
            Tiling(_shownSize.X, _config.StretchZoneStart.X, _config.StretchZoneEnd.X, _config.TilingRate.X, _initialSize.X, _config.StretchRate.X),
            Tiling(_shownSize.Y, _config.StretchZoneStart.Y, _config.StretchZoneEnd.Y, _config.TilingRate.Y, _initialSize.Y, _config.StretchRate.Y));
        sprite.Properties.Set("_MainTex_ST", new Vector4(tiling, (1 - tiling.X) / 2, (1 - tiling.Y) / 2));
    }

    private static float Tiling(float size, float start, float end, float tilingRate, float initialSize, float stretchRate)
    {
        (start, end) = (MathF.Max(start, Least), MathF.Max(end, Least));
        var repeated = MathF.Max(MathF.Max(size, end) / MathF.Max(initialSize, Least) * tilingRate, 1);
        if (size > end)
            return repeated;
        return size < start
            ? size / start * MathF.Pow(start / end, stretchRate - 1) * repeated
            : MathF.Pow(size / end, stretchRate - 1) * repeated;
    }
}
