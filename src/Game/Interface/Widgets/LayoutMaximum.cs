namespace Oravine.Game.Interface.Widgets;

/// <summary>Lets its element grow with its content up to a limit; a negative limit is none.</summary>
public sealed class LayoutMaximum : Component, ILayoutOpinion
{
    public float MaxWidth
    {
        get;
        set
        {
            field = value;
            SetDirty();
        }
    } = -1;

    public float MaxHeight
    {
        get;
        set
        {
            field = value;
            SetDirty();
        }
    } = -1;

    public int LayoutPriority { get; init; } = 2;

    public Extent Measure(Axis axis)
    {
        var most = axis == Axis.Horizontal ? MaxWidth : MaxHeight;
        if (most < 0 || Owner is not Element element)
            return Extent.Unknown;
        var own = element.MeasureWithout(this, axis);
        return new(MathF.Min(own.Min, most), MathF.Min(own.Preferred, most), -1);
    }

    protected override void OnEnable() => SetDirty();

    protected override void OnDisable() => SetDirty();

    private void SetDirty()
    {
        if (HasOwner)
            (Owner as Element)?.MarkLayout();
    }
}
