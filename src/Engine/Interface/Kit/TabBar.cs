using Oravine.Engine.Graphics;
using Oravine.Engine.Motion;

namespace Oravine.Engine.Interface.Kit;

/// <summary>One screen that the tab bar leads to.</summary>
public sealed record Tab(string Icon, Text.Text Text);

/// <summary>The bar at the foot of the lobby. The chosen tab stands above the others.</summary>
public sealed class TabBar : Plate
{
    private const float BarHeight = 236;
    private const float Raised = 56;

    // The bar goes on below the display, so that its lower corners are never seen.
    private static readonly Mould Bar = new(Palette.Violet) { Radius = 68, Light = 12, LightColor = Color.Hex("#8571CE") };
    private static readonly Mould Stand = new(Tone.Violet) { Radius = 68, Lip = 14, Light = 10, LightColor = Color.Hex("#B9A5F4") };

    private readonly List<Button> _buttons = [];
    private readonly Plate _stand;
    private readonly Label _name;
    private readonly IReadOnlyList<Tab> _tabs;
    private readonly List<Tween> _moves = [];
    private int _chosen;

    public TabBar(IReadOnlyList<Tab> tabs, int chosen, Action<int>? onChoose = null) : base(Bar, "TabBar")
    {
        _tabs = tabs;
        (AnchorMin, AnchorMax, Pivot) = (Side.BottomLeft, Side.BottomRight, Side.Bottom);
        (Size, Offset, Tappable) = (new(0, BarHeight + 100), new(0, -100), true);
        _name = new("", "Name") { AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Size = new(-16, 52), Offset = new(0, 74), Style = Lettering.OneLine(38) };
        _stand = new(Stand, "Chosen") { Size = new(196, 252), Pivot = Side.Bottom, Content = [_name] };
        Add(_stand);
        for (var i = 0; i < tabs.Count; i++)
        {
            var index = i;
            var button = new Button(tabs[i].Text.Key ?? tabs[i].Text.ToString(), () => onChoose?.Invoke(index))
            {
                AnchorMin = new((float)i / tabs.Count, 0), AnchorMax = new((i + 1f) / tabs.Count, 1),
                Content = [new Picture(tabs[i].Icon, "Icon") { Size = new(112) }],
            };
            _buttons.Add(button);
            Add(button);
        }

        Choose(chosen, seconds: 0);
    }

    /// <summary>The tabs from left to right, each with its icon as the first child.</summary>
    public IReadOnlyList<Button> Buttons => _buttons;

    /// <summary>The tab that stands up. A tap alone does not change it: the screen may have to ask first.</summary>
    public int Chosen
    {
        get => _chosen;
        set
        {
            if (_chosen != value)
                Choose(value, IsActive ? 0.25f : 0);
        }
    }

    private void Choose(int chosen, float seconds)
    {
        _moves.ForEach(static move => move.Kill());
        _moves.Clear();
        _chosen = chosen;
        _name.Text = _tabs[chosen].Text;
        var place = (chosen + 0.5f) / _tabs.Count;
        Move(seconds, _stand.Anchor.X, place, x => _stand.Anchor = new(x, 0));
        _stand.Offset = new(0, 100 + BarHeight + Raised - _stand.Size.Y);
        for (var i = 0; i < _buttons.Count; i++)
        {
            var icon = (Picture)_buttons[i].Children[0];
            Move(seconds, icon.Offset.Y, i == chosen ? 132 : 52, y => icon.Offset = new(0, y));
            Move(seconds, icon.Size.X, i == chosen ? 152 : 112, size => icon.Size = new(size));
        }
    }

    private void Move(float seconds, float from, float to, Action<float> set)
    {
        if (seconds <= 0)
            set(to);
        else
            _moves.Add(Tween.To(from, to, seconds, set).Ease(Ease.OutBack).Unscaled().LinkTo(this));
    }
}
