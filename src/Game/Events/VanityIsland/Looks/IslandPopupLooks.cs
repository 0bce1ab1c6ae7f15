using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.VanityIsland.Views;
using Oravine.Game.Interface.Screens.Curtains;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.VanityIsland.Looks;

/// <summary>The badge and the plain pop-ups of any island.</summary>
internal static class IslandPopupLooks
{
    // The room below the crown in its drawing.
    private const float CrownFoot = 0.13f;

    [Template(IslandLook.Folder + "Icon")]
    private static SceneObject Icon()
    {
        var tokens = new Label("0") { Inset = new(44, 8, 0, 2), Style = Lettering.Heavy(32) };
        var amount = new Label("0") { Inset = default, Style = Lettering.Edged(58) };
        var counting = new UpdateTextAmountAnimation();
        var arrival = new Slot("Collected tokens") { Size = new(150), Active = false, Content = [new Picture(IslandLook.TokenIcon) { Inset = default }, amount] };
        var collect = new Scenario
        {
            _ =>
            {
                (arrival.Active, arrival.Offset) = (true, new(180, -260));
                SoundManager.Instance?.PlaySoundFx(SoundFxType.LotusArrived);
            },
            { _ => arrival.PopIn(), true },
            { _ => arrival.SlideTo(Vector2.Zero, 0.45f).Ease(Ease.InQuad), true },
            { _ => arrival.PopOut(), true },
            _ => arrival.Active = false,
        };
        var badge = IconTile.Make("icons/map", new VanityIslandBadgeView(tokens, amount, counting) { CollectTokensScenario = collect }, hasTimer: true);
        badge.Name = "Island badge";
        badge.Icon.Name = "Icon";
        badge.Content =
        [
            new Plate(Moulds.Pill, "Tokens")
            {
                Size = new(112, 44), Anchor = Side.Bottom, Offset = new(0, 49),
                Content = [new Picture(IslandLook.TokenIcon) { Size = new(56), Anchor = Side.Left, Offset = new(16, 0) }, tokens],
            },
            arrival, counting, collect,
        ];
        return badge;
    }

    /// <summary>An announcement whose button leads to the island.</summary>
    [Template(IslandLook.Folder + "Announcement")]
    private static SceneObject Announcement()
    {
        var popup = Templates.Create("Events/Announcement");
        popup.GetBelow<SceneryHeader>()!.Art = "headers/island-orchard";
        popup.GetBelow<BigButton>()!.Add(new VanityEnterIslandCta());
        return popup;
    }

    [Template(IslandLook.Folder + "Transition")]
    private static SceneObject Transition()
    {
        var clouds = new CloudCurtain("Way to the island");
        clouds.Add(new VanityIslandGenericPopupView { ShowScenario = clouds.Closing, HideScenario = clouds.Opening, EnableOverrideSortingOrder = true, OverrideSortingOrder = 900 });
        return clouds;
    }

    [Template(IslandLook.Folder + "Win")]
    private static SceneObject Win()
    {
        var page = new Slot("Island complete") { Inset = default, Tappable = true };
        var (show, hide) = (new Scenario { _ => page.Alpha = 0, _ => page.FadeTo(1, 0.25f).Unscaled() }, new Scenario { _ => page.FadeTo(0, 0.2f).Unscaled() });
        var view = new VanityIslandGenericPopupView { ShowScenario = show, HideScenario = hide };
        var text = new Label(Text.Of("ISLAND_WIN_TEXT")) { Size = new(940, 150), Style = Lettering.Edged(56) with { Wrap = true } };
        page.Content =
        [
            new Celebration(lightHeight: 150), ConfettiRain.Falling(),
            new PlayArea
            {
                new Podium("icons/crown", 500, CrownFoot), new Headline(Text.Of("ISLAND_WIN_TITLE")) { Size = new(760, 145) }.At(Side.Top, 0, -330),
                text.At(Side.Top, 0, -520), Continue(view).At(Side.Bottom, 0, 230),
            },
            show, hide, view,
        ];
        return page;
    }

    [Template(IslandLook.Folder + "Ended")]
    private static SceneObject Ended()
    {
        var time = Pill.Timer();
        var timer = TimerViewWithEnd.On(time);
        var view = new VanityIslandGenericPopupView { TimerView = timer };
        var visit = new SmallButton(Text.Of("ISLAND_VISIT"), view.Close) { Name = "Visit", Size = new(420, 130), Content = [new VanityEnterIslandCta()] };
        return MessageLayout.Build(
            view, "Island's end", Text.Of("ISLAND_ENDED_TITLE"), view.Close,
                MessageLayout.Prize(MessageLayout.Icon("icons/map")), MessageLayout.Message(Text.Of("ISLAND_ENDED_TEXT")), time, Continue(view), visit);
    }

    private static BigButton Continue(VanityIslandGenericPopupView view) => new(Text.Of("CONTINUE"), view.Close) { Name = "Continue" };
}
