namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>How the pass works, over its path.</summary>
internal sealed class PassInfo : Element
{
    private readonly Panel _panel;
    private readonly Dim _dim;

    public PassInfo() : base("Pass info")
    {
        (Inset, Active) = (default, false);
        _panel = new(Text.Of("PASS_INFO"), Close) { Size = new(965, 1240) };
        var rules = new Column(40)
        {
            Dock = Side.Top, Offset = new(0, -124),
            Content = [Rule("icons/star", "PASS_INFO_1"), Rule("icons/gift", "PASS_INFO_2"), Rule("icons/ticket", "PASS_INFO_3"), Rule("icons/vault", "PASS_INFO_4")],
        };
        _panel.Add(rules);
        Content = [_dim = new(Close), _panel];
    }

    public event Action? Closed;

    public void Open()
    {
        Active = true;
        _dim.Alpha = 0;
        _dim.FadeTo(1, 0.2f);
        _panel.PopIn();
    }

    private void Close()
    {
        Active = false;
        Closed?.Invoke();
    }

    private static Plate Rule(string icon, string key) => new(Moulds.Card, "Rule")
    {
        Size = new(860, 222),
        Content =
        [
            new Picture(icon) { Anchor = Side.Left, Offset = new(120, 6), Size = new(160), Shadow = 6 },
            new Label(Text.Of(key)) { Inset = new(230, 36, 16, 30), Style = Lettering.Plain(46) with { Align = TextAlign.Left, EvenLines = true }, Color = Palette.Plum },
        ],
    };
}
