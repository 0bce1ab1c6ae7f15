namespace Oravine.Game.Interface.Widgets.Paging;

/// <summary>Shows a dot for each item of the horizontal list that it is on, and lights the one in view.</summary>
/// <param name="container">Where the dots stand.</param>
public sealed class PaginationDotsView(LayoutGroup container) : Component
{
    private readonly List<PaginationDotView> _dots = [];

    private RecyclingList List => (RecyclingList)Owner;

    protected override void OnCreate()
    {
        List.Filled += SetUp;
        List.Moved += FollowList;
        SetUp();
    }

    protected override void OnDestroy()
    {
        List.Filled -= SetUp;
        List.Moved -= FollowList;
    }

    private void SetUp()
    {
        _dots.ForEach(static dot => dot.Destroy());
        _dots.Clear();
        // One page needs no dots.
        container.Active = List.Count > 1;
        for (var i = 0; container.Active && i < List.Count; i++)
        {
            var dot = new PaginationDotView();
            _dots.Add(dot);
            container.Add(dot);
        }

        FollowList();
    }

    private void FollowList()
    {
        var position = (_dots.Count - 1) * List.NormalizedPosition.X;
        for (var i = 0; i < _dots.Count; i++)
            _dots[i].SetValue(1 - MathF.Abs(position - i));
    }
}

/// <summary>A dot that can be lit more or less.</summary>
public sealed class PaginationDotView : Plate
{
    private const float Dimmed = 0.35f;

    private static readonly Mould Dot = new(Palette.Violet) { Radius = 16 };

    public PaginationDotView() : base(Dot, "Dot") => Size = new(32);

    public float Value { get; private set; }

    /// <summary>From 0 for dimmed to 1 for lit.</summary>
    public void SetValue(float value)
    {
        Value = Math.Clamp(value, 0, 1);
        Alpha = Dimmed + (1 - Dimmed) * Value;
        Scale = new(0.7f + 0.3f * Value);
    }
}
