/*
 * Assembles the whole layer of controls over the map as one tree. Make fetches the finished
 * pieces, docks them in the "Controls" slot, and sets the world pointers, scenarios and components
 * beside that slot. The ExpeditionUiHolder at the end names the pieces for the controllers, which
 * reach them as UiHolder. A new control therefore usually needs two entries: one in the tree to
 * exist on screen, and one in the holder to be driven. Few taps are wired here, such as those on
 * the time and on Play.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>The controls over the map. What leads elsewhere hangs on the window's edges and leaves the map free, however wide it is.</summary>
internal static class HudTemplate
{
    // Of these, the lessons speak.
    private const string CurrencyTarget = "ExpeditionCurrency";
    private const string StageBarTarget = "ExpeditionStageBar";
    private const string PlayTarget = "ExpeditionPlay";

    // Below all pop-ups, and below the tooltips over the map.
    private const int CanvasOrder = -10;
    /// <summary>
    /// Offsets count to the right and upwards from the docked side, so pieces on the right take
    /// -Margin and pieces at the top take a negative y.
    /// </summary>
    private const float Margin = 36;
    /// <summary>
    /// Handed out as MinCameraSizeForCharacterIndication. Above this camera size,
    /// ExpeditionPositionIndicationController wants the marker even while the character is in view.
    /// </summary>
    private const float ZoomedOut = 13.5f;

    [Template("Expedition/Hud")]
    public static SceneObject Make()
    {
        var (back, info) = (Sign("Leave", SmallButton.Back(tone: Tone.Violet)), Sign("Info", SmallButton.WithIcon("icons/about", tone: Tone.Blue)));
        var (map, search) = (new Tile("icons/map") { Name = "Map" }, new Tile("icons/search") { Name = "Search" });
        var (currency, visualizer) = MakeCurrency();
        var (time, stage, keys, messages, pointers) = (Pill.Timer(), StageBar.Make(), KeyBadge.Make(), HudMessages.Make(), HudPointers.Make());
        // The view gets its time later, when InfoBarController binds the event's remaining time to
        // it.
        var timer = TimerViewWithEnd.On(time);
        (time.Name, time.Tappable, time.PressedScale) = ("Time", true, 0.95f);
        // The controller is resolved at the tap and not while the tree is built, so building does
        // not depend on its being registered.
        time.Clicked += static () => QiroApplication.RootContainer.Resolve<InfoTooltipController>().OnInfoButtonClicked();
        var (treasure, hint) = (TreasurePrize.Make(), TimeHint.Make());
        var home = new Tile("icons/pointer") { Name = "Back to the explorer" };
        // Appearance.Of also deactivates the button, so it stays hidden until its Show scenario
        // runs.
        var homeAppearance = Appearance.Of(home);
        var play = TutorialObject.On(new SmallButton(Text.Of("PLAY"), tone: Tone.Green) { Name = "Play" }, PlayTarget);
        var playView = new ExpeditionPlayButton(play);
        play.Add(playView);

        // The explorer works for a second or two, and they must not flicker each time.
        foreach (var button in new Button[] { back, info, map, search, home, currency, stage.Button })
            button.KeepsLook = true;

        // Used twice below: placed in the area, and given to the holder as DynamicBadgeHolders.
        // Both have to be the same elements.
        Element[] badges =
        [
            Icons(IconContainerType.MetaLeftTop, Side.TopLeft, Margin, -620), Icons(IconContainerType.MetaLeftBottom, Side.BottomLeft, Margin, 260),
            Icons(IconContainerType.MetaRight, Side.TopRight, -Margin, -400),
        ];
        // Points upwards, because it is docked at -350, beneath the stage bar at -200. It starts
        // inactive and is handed out as ProgressBarFtue.
        var lesson = HudPointers.MakePointer("Stage lesson", isDown: false);
        var header = new PlayArea("Header")
        {
            back.At(Side.TopLeft, Margin, -64), currency.At(Side.Top, -165, -76), time.At(Side.Top, 215, -83), info.At(Side.TopRight, -Margin, -64),
            TutorialObject.On(stage.Button, StageBarTarget).At(Side.Top, 0, -200), lesson.At(Side.Top, 0, -350), hint.Sheet.At(Side.TopRight, -Margin, -190),
        };
        // What lies in this slot fades with the show and hide scenarios. The arrow and the home
        // marker are its siblings, so hiding the controls does not fade them.
        var area = new Slot("Controls")
        {
            Inset = default,
            Content =
            [
                keys.Badge.At(Side.TopLeft, Margin, -400), map.At(Side.BottomLeft, Margin, 56), search.At(Side.BottomRight, -Margin, 56), play.At(Side.Bottom, 0, 70),
                home.At(Side.BottomRight, -Margin, 240), .. badges, treasure.Rewards.Element, header,
            ],
        };
        // Messages join the area too, so they fade with the controls even if their own time is not
        // over.
        foreach (var message in messages.Values)
            area.Add(message);
        // Taps are switched before the fade in both directions. While hiding, the controls refuse
        // taps at once, although they can still be seen for 0.15 seconds.
        var (show, hide) = (new Scenario { _ => area.CatchesTaps = true, _ => area.FadeTo(1, 0.25f) }, new Scenario { _ => area.CatchesTaps = false, _ => area.FadeTo(0, 0.15f) });
        var (showBase, showBack) = (new Scenario { _ => currency.PopIn(), _ => time.PopIn() }, new Scenario { _ => back.PopIn() });
        // The jump is listed twice because steps wait for each other by default, so the button
        // hops two times in a row.
        var (showStage, showSearch) = (new Scenario { _ => stage.Button.PunchScale(new(0.1f), 0.6f) }, new Scenario { _ => search.Jump(0.25f, 0.7f), _ => search.Jump(0.25f, 0.7f) });
        var navigation = new ScenarioButtonItem(home, homeAppearance.Show, homeAppearance.Hide);
        // A finished stage is celebrated there, and should not find it bare.
        Valley.Festival.Prepare();
        // Scenarios and components are listed as content besides being named in the holder, which
        // makes them part of this tree. ShowScenario and ShowHudScenario are one and the same
        // object, as are the two for hiding, so a change to one shows in both uses. The hint's
        // scenarios may be taken as non-null, since TimeHint.Make sets both.
        return new Slot("Expedition controls")
        {
            Inset = new(0),
            Content =
            [
                pointers.Limits, pointers.Home.Owner, pointers.Arrow.Owner, area, new Canvas { OverrideSorting = true, Layer = SortingLayers.Screens, Order = CanvasOrder }, show, hide,
                showBase, showBack, showStage, showSearch, homeAppearance.Show, homeAppearance.Hide, navigation, treasure.FlyUp, hint.Tooltip.ShowScenario!,
                hint.Tooltip.CloseScenario!, hint.Tooltip,
                new ExpeditionUiHolder
                {
                    BackButton = back, InfoButton = info, MapButton = map, FlagLocatorButton = search, ProgressMapButton = stage.Button, CurrencyPlusButton = currency,
                    CharacterPositionIndicatorButton = pointers.HomeButton, CurrencyVisualizer = visualizer, TimeLeftText = time.Label, TimerView = timer,
                    StageProgressBar = stage.Bar, FlagAccumulationScenario = stage.Accumulation, ExpeditionKeyBadge = keys.View,
                    MessageHolder = messages[HudMessages.Default], MessageHolderByInteractionType = messages, TooltipConfigs = TooltipTemplates.Configs,
                    InteractionTooltipTarget = pointers.Arrow, ArrowIndicator = pointers.Arrow.Owner, CharacterPositionIndicator = pointers.Home,
                    MinCameraSizeForCharacterIndication = ZoomedOut, PlayButtonView = playView, ShowScenario = show, HideScenario = hide,
                    ShowHudScenario = show, HideHudScenario = hide, ShowHudBaseScenario = showBase, ShowHudBackButtonScenario = showBack,
                    ShowHudProgressBarScenario = showStage, FlagLocatorButtonFtueScenario = showSearch, ProgressBarFtue = lesson, NavigationButton = navigation,
                    TreasureRewardHolder = treasure.Rewards, TreasureRewardFlyUpScenario = treasure.FlyUp, BagRewardOrigin = treasure.Rewards.Element,
                    InfoTooltip = hint.Tooltip, InfoTooltipCloseButton = hint.CloseButton, DynamicBadgeHolders = badges,
                },
            ],
        };
    }

    /// <summary>
    /// Gives the corner buttons one common size, whatever size their factory chose.
    /// </summary>
    private static SmallButton Sign(string name, SmallButton sign)
    {
        (sign.Name, sign.Size) = (name, new(112));
        return sign;
    }

    private static (Pill, ExpeditionCurrencyVisualizer) MakeCurrency()
    {
        // The plus makes it a button, and the controller says what that does.
        var pill = TutorialObject.On(new Pill("icons/acorn", default, static () => { }) { Name = "Currency", Size = new(330, 80) }, CurrencyTarget);
        // The pill was created with a default text, and the number goes into this label instead.
        // It borrows inset and style from the pill's own label, so it sits where that one would.
        var amount = new LocalizedText("0", "Amount") { Inset = pill.Label.Inset, Style = pill.Label.Style };
        var arrived = new Scenario { _ => pill.Icon.Jump(0.3f, 0.4f) };
        // The visualizer gets the amount to write to, the pill's icon as the target of the flight,
        // and the icon's jump as its scenario for collecting.
        var visualizer = new ExpeditionCurrencyVisualizer(amount, onCollectScenario: arrived) { FlightTarget = pill.Icon };
        pill.Add(amount);
        pill.Add(arrived);
        pill.Add(visualizer);
        return (pill, visualizer);
    }

    /// <summary>
    /// The column is named after its container type, and x carries its own sign: positive from the
    /// left edge, negative from the right.
    /// </summary>
    private static Element Icons(IconContainerType type, Vector2 dock, float x, float y)
    {
        var icons = new Column(24, $"{type}") { Content = [new PersistentIconContainerView(type)] };
        return icons.At(dock, x, y);
    }
}
