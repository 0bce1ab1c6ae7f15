using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Tooltips;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Lets a part of the controls come and go. Whoever wished last is obeyed, also while the other wish is still being played.</summary>
internal sealed record Appearance(Scenario Show, Scenario Hide)
{
    public static Appearance Of(Element part)
    {
        var isWanted = part.Active = false;
        var (show, hide) = (new Scenario(), new Scenario());
        show.Add(_ =>
        {
            isWanted = part.Active = true;
            Tweens.Kill(part);
        });
        show.Add(_ => part.PopIn());
        hide.Add(_ =>
        {
            isWanted = false;
            Tweens.Kill(part);
        });
        hide.Add(_ => part.PopOut());
        hide.Add(_ => part.Active = isWanted);
        return new(show, hide);
    }
}

/// <summary>What a treasure held, rising out of the middle of the map, where the camera has brought it.</summary>
internal sealed record TreasurePrize(RewardsHolderView Rewards, Scenario FlyUp)
{
    private static readonly Vector2 Lid = new(0, 120);

    public static TreasurePrize Make()
    {
        var rewards = RewardHolders.Row(190);
        var shown = rewards.Element;
        (shown.Name, shown.Alpha, shown.CatchesTaps) = ("Treasure", 0, false);
        var flyUp = new Scenario();
        flyUp.Add(_ =>
        {
            Tweens.Kill(shown);
            shown.Offset = Lid;
        });
        flyUp.Add(_ => shown.PopIn(), wait: false);
        flyUp.Add(_ => shown.SlideTo(Lid + new Vector2(0, 260), 0.9f).Ease(Ease.OutCubic));
        flyUp.Add(_ => shown.FadeTo(0, 0.3f).Delay(0.5f));
        return new(rewards, flyUp);
    }
}

/// <summary>The sheet that opens under the time that is left, and says what it means.</summary>
internal sealed record TimeHint(Element Sheet, ExpeditionInfoTooltip Tooltip, Button CloseButton)
{
    private const float MillisecondsToRead = 7000;

    public static TimeHint Make()
    {
        var words = new Label(Text.Of("EXPEDITION_TIME_HINT")) { Inset = new(44, 110, 24, 36), Style = Lettering.Plain(42) with { Wrap = true }, Color = Palette.Plum };
        // The clock stands left of the sheet's corner.
        var arrow = new Picture("tooltips/arrow-up") { Size = new(96, 53), Anchor = Side.TopRight, Offset = new(-312, 24) };
        var close = new CloseButton { Name = "Close time hint", Size = new(76), Anchor = Side.TopRight, Offset = new(-56, -56) };
        var sheet = new Plate(Moulds.Bubble with { Outline = 5, OutlineColor = Palette.Haze }, "Time hint") { Size = new(700, 270), Tappable = true, Content = [words, arrow, close] };
        var (show, hide) = Appearance.Of(sheet);
        return new(sheet, new() { ShowScenario = show, CloseScenario = hide, InfoTooltipAutoCloseDelay = MillisecondsToRead }, close);
    }
}
