namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>Where the parts of the leaderboard's page stand on a display of any height. They are laid out for a width of 1125.</summary>
public sealed class LeaderboardLayoutMetrics(Element header, Element body, params Element[] states) : Component, ILateUpdate
{
    private const float DesignWidth = 1125;
    private const float HeaderHeight = 480;

    private Vector2 _size;

    /// <summary>Room that the lobby's bar needs, and more where the page ends above it.</summary>
    public float Below
    {
        get;
        set => (field, _size) = (value, default);
    } = 235;

    public void LateUpdate()
    {
        if (((Element)Owner).Rect.Size is var size && size != _size)
            Refresh(_size = size);
    }

    private static void Apply(Element target, float scale, float top, float height, float width = DesignWidth)
    {
        (target.Dock, target.Size, target.Scale, target.Offset) = (Side.Top, new(width, height), new(scale), new(0, -top));
    }

    private void Refresh(Vector2 size)
    {
        var free = size.Y - Below;
        if (size.X <= 0 || free <= 0)
            return;

        float scale, top;
        var headerScale = MathF.Min(size.X / DesignWidth, 1);
        var headerEnd = headerScale * 462;
        if (free > headerEnd)
        {
            Apply(header, headerScale, 0, HeaderHeight, size.X / headerScale);
            scale = MathF.Min(headerScale, (free - headerEnd) / 968);
            top = headerEnd - 151 * scale;
        }
        else
        {
            scale = MathF.Min(size.X / DesignWidth, free / 1430);
            Apply(header, scale, 0, HeaderHeight);
            top = scale * 311;
        }

        Apply(body, scale, top, MathF.Max((free - top) / scale, 200));
        foreach (var state in states)
            Apply(state, scale, 0, size.Y / scale);
    }
}
