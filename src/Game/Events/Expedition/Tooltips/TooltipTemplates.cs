using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>What the tooltips over the map look like: a white sheet over an item, with a button where something can be done.</summary>
public static class TooltipTemplates
{
    /// <summary>The button of the open tooltip, for lessons.</summary>
    public const string ButtonTarget = "ExpeditionTooltipButton";

    private const string Folder = ExpeditionPopupLayout.Folder + "Tooltips/";
    private const int MostCosts = 6;
    private const int CostsInARow = 3;
    private static readonly Vector2 CostSize = new(176, 186);

    private static readonly Color Missing = Tone.Red.Lip;

    /// <summary>For the controls over the map.</summary>
    public static ExpeditionTooltipConfigDictionary Configs => new()
    {
        [ExpeditionTooltipType.InteractionCollect] = new() { TooltipCatalogEntry = "reward-tooltip" },
        [ExpeditionTooltipType.InteractionObstacle] = new() { TooltipCatalogEntry = "interaction-obstacle-tooltip" },
        [ExpeditionTooltipType.RewardInfo] = new() { TooltipCatalogEntry = "reward-tooltip" },
        [ExpeditionTooltipType.StageCompletion] = new() { TooltipCatalogEntry = "stage-tooltip" },
        [ExpeditionTooltipType.ActivityObstacle] = new() { TooltipCatalogEntry = "activity-obstacle-tooltip" },
        [ExpeditionTooltipType.TeleportGate] = new() { TooltipCatalogEntry = "teleport-tooltip" },
    };

    [Template(Folder + "Obstacle")]
    private static SceneObject Obstacle()
    {
        var (cost, amount, go) = (Currency(92), Amount(), Go("EXPEDITION_CLEAR"));
        var (bar, steps) = Steps();
        var (enough, tooLittle) = (Tint(amount, Palette.Plum, go, Tone.Green, "EXPEDITION_CLEAR"), Tint(amount, Missing, go, Tone.Yellow, "EXPEDITION_GET_MORE"));
        var body = TooltipLayout.Body(steps, new Row(14) { Content = [cost.Element, amount] }, go);
        return Build(body, arrow => new ExpeditionObstacleTooltipView
        {
            ContentView = body, ArrowReference = arrow, TextLabel = amount, ActionButton = go, RewardsHolder = cost, MilestoneBar = bar, ProgressBarContainer = steps,
            SufficientCurrencyScenario = enough, InsufficientCurrencyScenario = tooLittle,
        }, enough, tooLittle);
    }

    [Template(Folder + "ActivityObstacle")]
    private static SceneObject ActivityObstacle()
    {
        var (costs, views, go) = (new Grid(CostSize, new(22), "Costs") { Columns = CostsInARow }, new List<ExpeditionActivityObstacleButtonView>(), Go("EXPEDITION_BUILD"));
        for (var i = 0; i < MostCosts; i++)
            costs.Add(Cost(views));
        var body = TooltipLayout.Body(costs, go);
        return Build(body, arrow => new ExpeditionActivityObstacleTooltipView { ContentView = body, ArrowReference = arrow, ActionButton = go, CurrencyButtons = views });
    }

    [Template(Folder + "Reward")]
    private static SceneObject Reward()
    {
        var (rewards, go) = (RewardHolders.Row(124), Go("EXPEDITION_OPEN"));
        var body = TooltipLayout.Body(rewards.Element, go);
        return Build(body, arrow => new ExpeditionStageTooltipView { ContentView = body, ArrowReference = arrow, ActionButton = go, RewardsHolder = rewards });
    }

    [Template(Folder + "Stage")]
    private static SceneObject Stage()
    {
        var (points, go) = (Amount(), Go("EXPEDITION_SHOW_WAY"));
        var body = TooltipLayout.Body(new Row(14) { Content = [new Picture("icons/flag") { Size = new(92), MinSize = new(92) }, points] }, go);
        return Build(body, arrow => new ExpeditionStageTooltipView { ContentView = body, ArrowReference = arrow, TextLabel = points, ActionButton = go });
    }

    [Template(Folder + "Teleport")]
    private static SceneObject Teleport()
    {
        var go = Go("EXPEDITION_TRAVEL_ON");
        var words = new Label(Text.Of("EXPEDITION_GATE")) { Size = new(400, 0), MinSize = new(400, 0), FitHeight = true, Style = Lettering.Plain(42), Color = Palette.Plum };
        var body = TooltipLayout.Body(words, go);
        return Build(body, arrow => new ExpeditionBaseTooltipView { ContentView = body, ArrowReference = arrow, ActionButton = go });
    }

    /// <summary>The sheet stands over the item to which the arrow points.</summary>
    internal static Slot Build(Column body, Func<Picture, Component> view, params Component[] scenarios)
    {
        var arrow = new Picture("tooltips/arrow-down", "Arrow") { Size = new(80, 44), Pivot = Side.Bottom };
        (body.Pivot, body.Offset) = (Side.Bottom, new(0, 42));
        var tooltip = new Slot("Tooltip") { Size = new(100), Content = [body, arrow, new Canvas(), .. scenarios] };
        tooltip.Add(view(arrow));
        tooltip.Add(new ClearOfControls(body, arrow));
        return tooltip;
    }

    /// <summary>The number stands beside it.</summary>
    internal static RewardsHolderView Currency(float size)
    {
        var place = new Slot("Currency") { Size = new(size), MinSize = new(size) };
        var view = new RewardsHolderView(RewardHolders.Wrappers(place, size)) { Settings = new() { ShowAmounts = false } };
        place.Add(view);
        return view;
    }

    private static LocalizedText Amount() => new() { MinSize = new(0, 92), Style = Lettering.Plain(60), Color = Palette.Plum };

    private static SmallButton Go(string text) => TutorialObject.On(new SmallButton(Text.Of(text), tone: Tone.Green) { Name = "Go", MinSize = new(330, 120), Size = new(330, 120) }, ButtonTarget);

    private static Scenario Tint(LocalizedText amount, Color color, SmallButton go, Tone tone, string text)
    {
        var scenario = new Scenario();
        scenario.Add(_ => (amount.Color, go.Tone, go.Text) = (color, tone, Text.Of(text)));
        return scenario;
    }

    private static Button Cost(List<ExpeditionActivityObstacleButtonView> views)
    {
        var currency = Currency(104);
        var amount = new Label { Anchor = Side.Bottom, Offset = new(0, 28), Size = new(170, 50), Style = Lettering.Plain(42), Color = Palette.Plum };
        var more = new Picture("icons/search", "More") { Size = new(56), Anchor = Side.TopRight, Offset = new(-22, -22) };
        var button = new Button("Cost") { Size = CostSize, Tappable = true, Content = [new Plate(Moulds.PaleCard) { Inset = default }, currency.Element.At(Side.Center, 0, 18), amount, more] };
        Scenario idle = [], complete = [];
        idle.Add(_ => (more.Active, amount.Color) = (true, Missing));
        complete.Add(_ => (more.Active, amount.Color) = (false, Tone.Green.Lip));
        var view = new ExpeditionActivityObstacleButtonView(button, currency, amount) { IdleScenario = idle, CompletedScenario = complete };
        button.Content = [idle, complete, view];
        views.Add(view);
        return button;
    }

    /// <summary>A row of dots, one for each go that an obstacle takes.</summary>
    private static (MilestoneBarView Bar, Slot Container) Steps()
    {
        var row = new Row(14, "Steps") { Inset = default };
        var bar = new MilestoneBarView { MilestoneViewPrefab = Step, LastMilestoneViewPrefab = Step, MilestoneViewParent = row, LastMilestoneHolder = row };
        return (bar, new("Progress") { Size = new(330, 52), MinSize = new(330, 52), Content = [row, bar] });

        static MilestoneView Step()
        {
            var tick = new Picture("icons/tick") { Size = new(46), Active = false };
            var reached = new Scenario();
            reached.Add(_ => tick.Active = true);
            var view = new MilestoneView { ReachedTargetScenario = reached };
            _ = new Plate(Moulds.PaleCard with { Radius = 24, Lip = 6 }, "Step") { Size = new(48), MinSize = new(48), Content = [tick, reached, view] };
            return view;
        }
    }
}
