using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Looks;

namespace Oravine.Game.Events.MergeGames.Bingo.Looks;

/// <summary>What lies over the bingo page, and the notices on it.</summary>
internal static class BingoOverlays
{
    /// <param name="Rows">For a cell, a line, a diagonal and the whole card.</param>
    public sealed record PaytableParts(Element Page, Scenario Open, Scenario Close, Label Title, Label Stage, IReadOnlyList<RewardsHolderView> Rows);

    public sealed record RoundWonParts(Element Page, Scenario Show, Scenario Hide, Label Stage, RewardsHolderView Rewards);

    public sealed record NoticeParts(Element Strip, LocalizedText Text, Scenario Scenario);

    public static PaytableParts Paytable(Action onClose)
    {
        var title = new LocalizedText(name: "Title") { Inset = new(36, 36, 0, 14), Style = Lettering.On(Tone.Red, 58) };
        var stage = new LocalizedText(name: "Stage") { Size = new(800, 60), Anchor = Side.Top, Offset = new(0, -150), Style = Lettering.Heavy(44), Color = Palette.Plum };
        var table = new Column(22, "Prizes") { Inset = new(40, 40, 190, 50) };
        Func<int, bool>[] shapes = [place => place == 4, place => place / 3 == 1, place => place % 4 == 0, _ => true];
        List<RewardsHolderView> rows = [];
        foreach (var shape in shapes)
        {
            var prize = RewardHolders.Row(128, 10);
            (prize.Element.Anchor, prize.Element.Offset) = (Side.Center, new(110, 4));
            rows.Add(prize);
            table.Add(new Plate(Moulds.Card, "Prize") { Size = new(880, 172), Content = [Diagram(shape), prize.Element] });
        }

        // The words are longer than an ordinary title.
        var panel = new Panel("Prizes", onClose) { Size = new(965, 1040) };
        panel.Headline!.Label.Destroy();
        panel.Headline.Size = new(720, 130);
        panel.Headline.Add(title);
        panel.Content = [stage, table];
        var (page, open, close) = MergePageParts.Overlay("Prizes page", panel, onClose);
        return new(page, open, close, title, stage, rows);
    }

    public static RoundWonParts RoundWon(Action onContinue)
    {
        var stage = new LocalizedText(name: "Stage") { Inset = new(36, 36, 0, 14), Style = Lettering.On(Tone.Red, 85) };
        var headline = new Headline("") { Offset = new(0, 815), Size = new(640, 150), Content = [stage] };
        var text = new Label(Text.Of("MERGE_PICNIC_CARD_FULL")) { Size = new(900, 130), Offset = new(0, 660), Style = Lettering.Edged(60) with { Wrap = true } };
        var rewards = RewardHolders.Row(170, 36);
        var podium = new Podium("merge/hamper", 540, GrandPrizeLook.FootOfItem) { Front = { Content = [rewards.Element] } };
        var go = new BigButton(Text.Of("CONTINUE"), onContinue) { Name = "Next card", Offset = new(0, -780) };
        var content = new PlayArea { Content = [podium, headline, text, go] };
        var page = new Slot("Card won") { Inset = default, Tappable = true, Active = false, Content = [new Celebration(150), ConfettiRain.Falling(), content] };
        var show = page.Plays(_ => (page.Alpha, go.Active) = (0, false));
        show.Add(_ => page.FadeTo(1, 0.25f));
        show.Add(_ => rewards.Element.PopIn());
        show.Add(_ =>
        {
            go.Active = true;
            go.PopIn();
        });
        return new(page, show, page.Plays(_ => page.FadeTo(0, 0.2f)), stage, rewards);
    }

    /// <summary>A strip that comes for a moment.</summary>
    public static NoticeParts Notice(string name, Text text, Tone tone)
    {
        var label = new LocalizedText(text, "Text") { Inset = new(36, 36, 0, 8), Style = Lettering.On(tone, 46) };
        var strip = new Plate(new(tone) { Radius = 44, Lip = 10, Drop = 6, Blur = 8 }, name) { Size = new(700, 100), Active = false, CatchesTaps = false, Content = [label] };
        var scenario = strip.Plays(_ =>
        {
            Tweens.Kill(strip);
            (strip.Active, strip.Alpha, label.Active) = (true, 1, true);
            return strip.PopIn();
        });
        scenario.Add(_ => Tween.Call(1.4f).Of(strip));
        scenario.Add(_ => strip.FadeTo(0, 0.25f));
        scenario.Add(_ => strip.Active = false);
        return new(strip, label, scenario);
    }

    /// <summary>A small card on which the cells that count are lit.</summary>
    private static Grid Diagram(Func<int, bool> isLit) => new(new(34), new(5), "Diagram")
    {
        Columns = 3, Size = new(112), Anchor = Side.Left, Offset = new(110, 4),
        Content = [.. Enumerable.Range(0, 9).Select(place => new Plate(new(isLit(place) ? Palette.Yellow : Palette.Haze) { Radius = 8 }))],
    };
}
