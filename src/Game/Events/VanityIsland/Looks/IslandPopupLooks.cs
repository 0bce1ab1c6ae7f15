using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.VanityIsland.Views;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets.Effects;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.VanityIsland.Looks;

/// <summary>The badge and the plain pop-ups of any island.</summary>
internal static class IslandPopupLooks
{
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

    /// <summary>Clouds close over the display, and open again on the other side.</summary>
    [Template(IslandLook.Folder + "Transition")]
    private static SceneObject Transition()
    {
        var clouds = new Plate(new Mould(Color.White, Color.Hex("#CDEDFF")), "Clouds") { Inset = new(-20), Tappable = true };
        var show = new Scenario
        {
            {
                _ =>
                {
                    clouds.Alpha = 0;
                    return clouds.FadeTo(1, 0.3f).Unscaled();
                }, true
            },
        };
        var hide = new Scenario { { _ => clouds.FadeTo(0, 0.4f).Unscaled(), true } };
        clouds.Content = [new Picture("icons/map", "Icon") { Size = new(320) }];
        return new Slot("Way to the island")
        {
            Inset = default, Content = [clouds, new VanityIslandGenericPopupView { ShowScenario = show, HideScenario = hide, EnableOverrideSortingOrder = true, OverrideSortingOrder = 900 }, show, hide],
        };
    }

    [Template(IslandLook.Folder + "Win")]
    private static SceneObject Win() => Celebrate("Island complete", "ISLAND_WIN_TITLE", "ISLAND_WIN_TEXT", "icons/crown");

    [Template(IslandLook.Folder + "Ended")]
    private static SceneObject Ended() => Celebrate("Island's end", "ISLAND_ENDED_TITLE", "ISLAND_ENDED_TEXT", "icons/map");

    private static SceneObject Celebrate(string name, string title, string text, string icon)
    {
        var view = new VanityIslandGenericPopupView();
        return MessageLayout.Build(
            view, name, Text.Of(title), view.Close, MessageLayout.Icon(icon), MessageLayout.Message(Text.Of(text)), new BigButton(Text.Of("CONTINUE"), view.Close) { Name = "Continue" });
    }
}
