using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>What the pages of all merge games are made of.</summary>
internal static class MergePageParts
{
    /// <summary>As on any board, but among the pop-ups, where these pages stand.</summary>
    public static MergeGameVisualsConfig Visuals()
    {
        var visuals = MergeBoardLook.Visuals();
        var sorting = visuals.SortingOrderVisualsConfig;
        visuals.FallbackSortingLayerFTUE = sorting.SortingOrderForAnimationItemConfig.SortingLayer = sorting.SortingOrderForAnimationCellConfig.SortingLayer =
            sorting.SortingOrderForQueueEntryItemConfig.SortingLayer = new(SortingLayers.Popups);
        return visuals;
    }

    /// <summary>Counts down to the end of the event. No energy is on offer after it, as the next event begins with its own.</summary>
    public static TimerView Countdown(Pill clock, Element offers) => TimerViewWithEnd.On(clock, clock.Plays(_ => offers.Active = false));

    /// <summary>The rules, each with a picture.</summary>
    public static (Element Page, Scenario Open, Scenario Close) InfoPage(Text title, Action onClose, params (string Art, string Text)[] rules)
    {
        var lines = new Column(34, "Rules") { Inset = new(60, 60, 130, 60) };
        foreach (var (art, key) in rules)
        {
            var text = new Label(Text.Of(key)) { Size = new(560, 200), Offset = new(110, 6), Style = Lettering.Body with { Wrap = true, Align = TextAlign.Left }, Color = Palette.Plum };
            lines.Add(new Plate(Moulds.Card, "Rule") { Size = new(845, 240), Content = [new Picture(art) { Size = new(190), Anchor = Side.Left, Offset = new(124, 4), KeepShape = true }, text] });
        }

        return Overlay("Info page", new Panel(title, onClose) { Size = new(965, 1010), Content = [lines] }, onClose);
    }

    /// <summary>A panel over the page, which is opened and closed by scenarios.</summary>
    public static (Element Page, Scenario Open, Scenario Close) Overlay(string name, Panel panel, Action onClose)
    {
        var page = new Slot(name) { Inset = default, Active = false, Content = [new Dim(onClose), panel] };
        var open = page.Plays(_ => page.Active = true);
        open.Add(_ => panel.PopIn());
        var close = page.Plays(_ => panel.PopOut());
        close.Add(_ => page.Active = false);
        return (page, open, close);
    }
}

/// <summary>The drawing behind the board. In a wide window it is a column before the darkened valley.</summary>
internal sealed class MergePageGround : Picture
{
    private MergePageGround(string name) : base($"merge/ground-{name}", "Ground") => Inset = default;

    public static PlayArea Create(string name) => new("Ground area") { new ClipArea("Ground window") { Inset = default, Content = [new MergePageGround(name)] } };

    public override Rect PictureArea
    {
        get
        {
            var (area, native) = (Rect, NativeSize);
            var size = native * MathF.Max(area.Width / native.X, area.Height / native.Y);
            return new(area.Center.X - size.X / 2, area.Center.Y - size.Y / 2, size.X, size.Y);
        }
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        // A finished game is celebrated there, and should not find it bare.
        Valley.Festival.Prepare();
    }
}
