using Oravine.Engine.Motion;

namespace Oravine.Engine.Interface.Kit;

/// <summary>One screen that the tab bar leads to.</summary>
public sealed record Tab(string Icon, Text.Text Text);

/// <summary>The bar at the foot of the lobby. The chosen tab stands above the others.</summary>
public sealed class TabBar : Plate
{
    private const float BarHeight = 220;
    private const float Raised = 34;
    private const float Below = 100;
    private const float IconSize = 140;
    private const float ChosenIconSize = 196;

    // The chosen tab is so many times as wide as the others.
    private const float ChosenShare = 1.4f;

    private static readonly Mould Stand = new(Tone.Blue) { Radius = 60, Light = 8, IsGlossy = false };
    private static readonly Mould Divider = new(Palette.Night.WithAlpha(0.3f)) { Radius = 3 };

    private readonly List<Button> _buttons = [];
    private readonly List<Plate> _dividers = [];
    private readonly Plate _stand;
    private readonly Label _name;
    private readonly IReadOnlyList<Tab> _tabs;
    private readonly List<Tween> _moves = [];
    private int _chosen;
    private float _standPlace;

    public TabBar(IReadOnlyList<Tab> tabs, int chosen, Action<int>? onChoose = null) : base(Moulds.Bar, "TabBar")
    {
        _tabs = tabs;
        // The bar goes on below the display, so that its lower corners are never seen.
        (AnchorMin, AnchorMax, Pivot) = (Side.BottomLeft, Side.BottomRight, Side.Bottom);
        (Size, Offset, Tappable) = (new(0, BarHeight + Below), new(0, -Below), true);
        _name = new("", "Name") { AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Size = new(-24, 64), Offset = new(0, Below + 50), Style = Lettering.On(Tone.Blue, 48) };
        _stand = new(Stand, "Chosen") { Size = new(0, Below + BarHeight + Raised), Pivot = Side.Bottom, Content = [_name] };
        for (var i = 0; i < tabs.Count; i++)
        {
            var index = i;
            var button = new Button(tabs[i].Text.Key ?? tabs[i].Text.ToString(), () => onChoose?.Invoke(index))
            {
                Content = [new Picture(tabs[i].Icon, "Icon") { Size = new(IconSize) }],
            };
            _buttons.Add(button);
            if (i > 0)
                _dividers.Add(new(Divider, "Divider") { Size = new(5, 130), Offset = new(0, Below / 2 - 4) });
        }

        Content = [.. _dividers, _stand, .. _buttons];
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
        Move(seconds, _standPlace, chosen, Arrange);
        for (var i = 0; i < _buttons.Count; i++)
        {
            var icon = (Picture)_buttons[i].Children[0];
            Move(seconds, icon.Offset.Y, i == chosen ? 128 : 44, y => icon.Offset = new(0, y));
            Move(seconds, icon.Size.X, i == chosen ? ChosenIconSize : IconSize, size => icon.Size = new(size));
        }
    }

    /// <summary>Shares the width out for a stand at this place, which lies between two tabs while it moves.</summary>
    private void Arrange(float place)
    {
        _standPlace = place;
        var (extra, whole) = (ChosenShare - 1, _tabs.Count + ChosenShare - 1);
        (_stand.AnchorMin, _stand.AnchorMax) = (new(place / whole, 0), new((place + ChosenShare) / whole, 0));
        for (var i = 0; i < _buttons.Count; i++)
        {
            (_buttons[i].AnchorMin, _buttons[i].AnchorMax) = (new(LeftOf(i), 0), new(LeftOf(i + 1), 1));
            if (i > 0)
                _dividers[i - 1].Anchor = new(LeftOf(i), 0.5f);
        }

        float LeftOf(int tab) => (tab + extra * Math.Clamp(tab - place, 0, 1)) / whole;
    }

    private void Move(float seconds, float from, float to, Action<float> set)
    {
        if (seconds <= 0)
            set(to);
        else
            _moves.Add(Tween.To(from, to, seconds, set).Ease(Ease.OutBack).Unscaled().LinkTo(this));
    }
}
