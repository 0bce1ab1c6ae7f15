/*
 * Builds the pieces from which HudTemplate puts the controls together: the stage bar, the key
 * badge, the messages and the pointers into the world. Each Make creates the elements, ties
 * components and scenarios to them, and returns the handles that other code needs later. Messages
 * and pointers start inactive. Activating a message is enough to play it, since its own component
 * brings it in and takes it away again.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Tooltips;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>How far the stage has come. A tap leads to what it still needs.</summary>
internal sealed record StageBar(Button Button, ExpeditionProgressBarComponent Bar, Scenario Accumulation)
{
    /// <summary>
    /// Shared by the fill and the number, so that neither is capped at a different length than the
    /// other.
    /// </summary>
    private const float SecondsForAll = 1.2f;

    public static StageBar Make()
    {
        var count = new LocalizedText(name: "Points") { Inset = new(40, 40, 0, 2), Style = Lettering.Edged(44) };
        var shown = new ProgressBar { Size = new(700, 72), Content = [count] };
        var flag = new Picture("icons/flag", "Flag") { Anchor = Side.Left, Offset = new(0, 8), Size = new(130) };
        var prize = RewardHolders.Flyout(132);
        (prize.Element.Anchor, prize.Element.Offset) = (Side.Right, new(10, 8));
        // The tween reads and writes the bar's Value through this accessor, while the text below
        // is driven by its own tweener.
        var fill = new GenericFloatProgressBar
        {
            MaxDurationSeconds = SecondsForAll, ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => shown.Value, value => shown.Value = value) },
        };
        var text = new GenericTextProgressBar { MaxDurationSeconds = SecondsForAll, ProgressTweener = new() { Text = count } };
        // Joins fill and number, so one call from ExpeditionProgressBarComponent moves both.
        var group = new ProgressBarComponents { BarComponents = [fill, text] };
        var bar = new ExpeditionProgressBarComponent(group, prize);
        // The second step returns to a scale of 1, so repeated runs do not make the flag grow.
        var accumulation = new Scenario { _ => flag.ScaleTo(1.25f, 0.12f), _ => flag.ScaleTo(1, 0.2f) };
        var button = new Button("Stage") { Size = new(820, 130), Content = [shown, flag, prize.Element, fill, text, group, bar, accumulation] };
        return new(button, bar, accumulation);
    }
}

/// <summary>How many keys the player has, or from when on there are any.</summary>
internal sealed record KeyBadge(Element Badge, ExpeditionKeyBadge View)
{
    public static KeyBadge Make()
    {
        var amount = new LocalizedText("0") { Inset = new(10, 10, 0, 2), Style = Lettering.Caption };
        var from = new LocalizedText(Text.Of("EXPEDITION_KEYS_FROM", "", "")) { Inset = new(10, 10, 0, 2), Style = Lettering.Caption };
        var tile = SmallButton.WithIcon("icons/key", tone: Tone.Calm);
        (tile.Name, tile.Size, tile.Icon.Size, tile.Icon.MinSize) = ("Keys", new(156), new(104), new(104));
        var padlock = new Picture("icons/lock", "Lock") { Size = new(56), Anchor = Side.TopRight, Offset = new(-12, -12) };
        var (count, locked) = (Strip(amount), Strip(from));
        locked.Size = new(168, 52);
        // The same three elements with the roles swapped: locked shows the date strip and the
        // padlock, unlocked shows the count alone.
        var (lockIt, unlock) = (Switch(locked, count, padlock, isLocked: true), Switch(count, locked, padlock, isLocked: false));
        var arrived = new Scenario { _ => tile.Icon.ScaleTo(1.25f, 0.1f), _ => tile.Icon.ScaleTo(1, 0.2f) };
        var view = new ExpeditionKeyBadge(amount, from) { LockedScenario = lockIt, UnlockedScenario = unlock, OnKeysArrivedScenario = arrived };
        tile.Clicked += view.OnButtonClicked;
        foreach (var part in (SceneObject[])[count, locked, padlock])
            tile.Add(part);
        foreach (var part in (Component[])[lockIt, unlock, arrived, view])
            tile.Add(part);
        return new(tile, view);
    }

    private static Plate Strip(Label text) => new(Moulds.Pill) { Anchor = Side.Bottom, Size = new(120, 52), Content = [text] };

    private static Scenario Switch(Element shown, Element hidden, Element padlock, bool isLocked)
    {
        var scenario = new Scenario();
        // Sets all three parts each time, so the result doesn't depend on which switch ran before,
        // and running one twice changes nothing.
        scenario.Add(_ => (shown.Active, hidden.Active, padlock.Active) = (true, false, isLocked));
        return scenario;
    }
}

/// <summary>Says why a tap on the map did nothing, by the names under which others ask for it.</summary>
internal static class HudMessages
{
    /// <summary>
    /// HudTemplate looks this name up in the finished dictionary, so it has to stay in Names.
    /// </summary>
    public const string Default = "keep_searching";

    private const float Seconds = 2.5f;

    /// <summary>
    /// Each name is both the key for lookups and, in upper case, the end of a text key:
    /// "fog_clicked" reads EXPEDITION_MESSAGE_FOG_CLICKED. Renaming one means renaming the text
    /// too. Names must differ, because ToDictionary throws on a duplicate, and that includes the
    /// values of the InteractionTypes constants.
    /// </summary>
    private static readonly string[] Names =
    [
        Default, "not_found", "navmesh_not_reached", "outside_navmesh", "fog_clicked", "no_more_chapters", "is_offline", "out_of_currency", "keys", InteractionTypes.Obstacle, "upgradable",
        InteractionTypes.ActivityObstacle, InteractionTypes.BonusGate, InteractionTypes.Treasure, InteractionTypes.TeleportGate, InteractionTypes.CompletionGate,
    ];

    public static Dictionary<string, SceneObject> Make() => Names.ToDictionary(name => name, MakeMessage);

    private static SceneObject MakeMessage(string name)
    {
        var words = new Label(Text.Of($"EXPEDITION_MESSAGE_{name.ToUpperInvariant()}")) { Inset = new(40, 40, 12, 14), Style = Lettering.Plain(44), Color = Color.White };
        return new Plate(Moulds.Pill with { Radius = 50 }, name)
        {
            // Inactive at first: activation triggers OnEnable in GoesByItself, and that starts the
            // message's time.
            Dock = Side.Bottom, Offset = new(0, 300), Size = new(860, 150), Active = false, Content = [words, new GoesByItself(Seconds)],
        };
    }

    /// <summary>A message has its time, and is gone before that when another one comes.</summary>
    private sealed class GoesByItself(float seconds) : Component
    {
        private Tween? _leaving;

        protected override void OnEnable()
        {
            var message = (Element)Owner;
            // The previous run ended with the message faded out, or was cut off halfway through
            // the fade, so it has to be made opaque again.
            message.Alpha = 1;
            // Pops in, rests for the given seconds (2.5 here), fades for 0.3 and then deactivates
            // the message, which leads on to OnDisable.
            _leaving = new Sequence().Append(message.PopIn()).Append(message.FadeTo(0, 0.3f).Delay(seconds)).OnComplete(() => message.Active = false).Of(message);
        }

        /// <summary>
        /// Stops the sequence of a message that was switched off early. Otherwise its completion
        /// could deactivate the same message after it has been shown again.
        /// </summary>
        protected override void OnDisable() => _leaving?.Kill();
    }
}

/// <summary>What points into the world: an arrow over the present item, and the character's face where it can't be seen.</summary>
internal sealed record HudPointers(ExpeditionTooltipTarget Arrow, ExpeditionTooltipTarget Home, Button HomeButton)
{
    /// <summary>Free of the badges on both sides.</summary>
    private static readonly Edges HomeLimits = new(270, 270, 420, 360);

    public static HudPointers Make()
    {
        var arrowPlace = MakePointer("Arrow", isDown: true);
        var arrow = new ExpeditionTooltipTarget { Moved = arrowPlace, UseContinuousTracking = true, TargetPositionOffset = new(0, 1.4f) };
        arrowPlace.Add(arrow);

        // An empty slot that just supplies the area for the home marker. It is no child of the
        // marker, so the caller has to put it into the tree, and for that it is handed out as
        // Limits.
        var limits = new Slot("Limits") { Inset = HomeLimits };
        var button = new Tile("explorer/head-front") { Name = "Fly back", Size = new(140) };

        // The picture of the head has room for a body below it.
        (button.Icon.AnchorMin, button.Icon.AnchorMax, button.Icon.Size, button.Icon.Offset) = (new(0.5f), new(0.5f), new(112, 224), new(0, -49));
        var homePlace = new Slot("Home") { Size = new(140), Active = false, Content = [button] };
        var (show, hide) = (new Scenario { _ => homePlace.PopIn() }, new Scenario { _ => homePlace.PopOut() });
        var home = new ExpeditionTooltipTarget { Moved = homePlace, UseContinuousTracking = true, PositionLimitsArea = limits, ShowScenario = show, HideScenario = hide };
        foreach (var part in (Component[])[show, hide, home])
            homePlace.Add(part);
        return new(arrow, home, button) { Limits = limits };
    }

    public required Element Limits { get; init; }

    /// <summary>Its tip is where the object stands.</summary>
    public static Slot MakePointer(string name, bool isDown)
    {
        // The pivot is at the tip, so turning the picture by 180 degrees leaves the tip in place.
        var picture = new Picture("icons/pointer", "Pointer") { Size = new(120), Pivot = Side.Bottom, EulerAngles = new(0, 0, isDown ? 0 : 180) };
        // The sign of the height makes both kinds swing away from the object: the downward pointer
        // rises by 14, the upward one sinks by 14.
        return new(name) { Size = new(10), Active = false, Content = [picture, new Bobbing(picture, isDown ? 14 : -14)] };
    }

    /// <summary>Nods at what it points to.</summary>
    private sealed class Bobbing(Element moved, float height) : Component, IUpdate
    {
        /// <summary>
        /// The absolute sine stays between 0 and 1, so the tip touches its place but doesn't go
        /// past it. With a height of 14 and a sine of -0.5, the offset is 7. All pointers read one
        /// clock and therefore nod in step.
        /// </summary>
        public void Update() => moved.Offset = new(0, height * MathF.Abs(MathF.Sin((float)Stage.Clock.Time * 4)));
    }
}
