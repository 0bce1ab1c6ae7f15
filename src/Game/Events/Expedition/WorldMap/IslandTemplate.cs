using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Play.Winning.Revamp;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>An island of the world map. A look brings its picture and, as "title", its name.</summary>
internal static class IslandTemplate
{
    public const string Name = "Expedition/Island";

    private const float Aside = 190;
    private const int Dots = 6;

    private static readonly Color Veiled = Color.Hex("#A9A0DC");

    [Template(Name)]
    private static SceneObject Build()
    {
        var picture = new Picture(null, "Island") { Inset = default, KeepShape = true };
        var button = new Button("Island button")
        {
            Size = new(640, 490), PressedScale = 0.97f, Tappable = true, Interactable = false, Colors = new(Color.White, Color.White, Color.White), Content = [picture],
        };
        var clouds = new Slot("Clouds") { Content = [Cloud(1, -210, 40, 300), Cloud(2, 200, 70, 320), Cloud(3, -20, -60, 330)] };
        var gate = new Picture("world/gate", "Portal") { Size = new(190), KeepShape = true, Offset = new(205, 90) };
        var explorer = new Picture("explorer/waving", "Explorer") { Size = new(250), KeepShape = true, Offset = new(-30, 60), Shadow = 8 };
        var padlock = new Picture("icons/lock", "Lock") { Size = new(76), MinSize = new(76) };
        var title = new Label(name: "Title") { Style = Lettering.Heavy(46) };
        var plate = new Plate(Moulds.Pill, "Name") { Size = new(430, 84), Offset = new(0, -218), Content = [new Row(10) { Inset = new(24, 24, 0, 4), Content = [padlock, title] }] };
        var travel = new SmallButton(Text.Of("EXPEDITION_VISIT"), tone: Tone.Blue) { Name = "Visit", Size = new(270, 104), Offset = new(0, -322) };
        var route = new Slot("Route");
        var tasks = new ProgressBar { Name = "Tasks", Active = false, Size = new(300, 54), Offset = new(0, -152), Label = { Style = Lettering.Edged(34) } };
        var ground = new Slot("Ground") { Content = [button, gate, explorer, clouds, tasks, plate, travel] };

        var locked = new Scenario { _ => Veil(true) };
        var unlocked = new Scenario { _ => Veil(false) };
        var opening = new Scenario();
        opening.Add(_ => padlock.PunchScale(new(0.35f), 0.5f));
        opening.Add(_ => padlock.PopOut());
        opening.Add(_ => clouds.ScaleTo(1.5f, 0.7f), wait: false);
        opening.Add(_ => clouds.FadeTo(0, 0.7f), wait: false);
        opening.Add(_ => Tween.To(0f, 1f, 0.7f, share => picture.Color = Color.Lerp(Veiled, Color.White, share)).Of(picture));
        opening.Add(_ => Veil(false));
        opening.Add(_ => explorer.Active = true);
        opening.Add(_ => explorer.PopIn());
        opening.Add(_ => ground.PunchScale(new(0.06f), 0.6f));

        Scenario left = [], right = [], first = [], showPortal = [], hidePortal = [], showTravel = [], hideTravel = [], showTasks = [], hideTasks = [];
        left.Add(_ => PutAside(-1));
        right.Add(_ => PutAside(1));
        first.Add(_ => PutAside(1));
        showPortal.Add(_ => gate.Active = true);
        hidePortal.Add(_ => gate.Active = false);
        showTravel.Add(_ => travel.Active = true);
        hideTravel.Add(_ => travel.Active = false);
        showTasks.Add(_ => tasks.Active = true);
        hideTasks.Add(_ => tasks.Active = false);
        var achievements = new ExpeditionMapAchView(new CountedProgressBar(tasks)) { InProgressScenario = showTasks, HiddenScenario = hideTasks };
        return new Slot("Chapter map")
        {
            Inset = default,
            Content =
            [
                route, ground, locked, unlocked, opening, left, right, first, showPortal, hidePortal, showTravel, hideTravel, showTasks, hideTasks, achievements,
                new LookTitle(title),
                new IslandChapterMapView
                {
                    TeleportButton = travel, AchProgressBar = achievements, TeleportActiveScenario = showTravel, TeleportInActiveScenario = hideTravel, IslandButton = button, PlayerMarker = explorer,
                    RouteOnwards = route, FirstChapterScenario = first, LeftChapterScenario = left, RightChapterScenario = right, LockedChapterScenario = locked,
                    UnlockedChapterScenario = unlocked, LockToUnlockedChapterScenario = opening, ShowPortal = showPortal, HidePortal = hidePortal,
                },
            ],
        };

        void Veil(bool isVeiled)
        {
            (clouds.Active, padlock.Active) = (isVeiled, isVeiled);
            picture.Color = isVeiled ? Veiled : Color.White;
        }

        void PutAside(int side)
        {
            ground.Offset = new(side * Aside, 0);
            LayDots(route, side);
        }
    }

    /// <summary>From this island up to the next one, which lies on the other side.</summary>
    private static void LayDots(Slot route, int side)
    {
        const float placeLength = 640;
        foreach (var dot in route.Children.ToList())
            dot.Destroy();
        for (var i = 0; i < Dots; i++)
        {
            var share = 0.42f + 0.05f * i;
            var bow = MathF.Sin(share * MathF.PI) * 130;
            route.Add(new Picture("world/route") { Size = new(60, 40), Offset = new(side * (Aside * (1 - 2 * share) + bow), placeLength * share) });
        }
    }

    private static Picture Cloud(int kind, float x, float y, float size) => new($"world/fog-{kind}") { Size = new(size), KeepShape = true, Offset = new(x, y) };
}
