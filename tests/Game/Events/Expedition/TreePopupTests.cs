using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Expedition.TreeOfLife;
using Oravine.Game.Events.Expedition.TreeOfLife.Popup;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The tree's sheet without an event around it.</summary>
public sealed class TreePopupTests : IDisposable
{
    private const string Id = "tree";

    private static readonly TreeOfLifeStageConfig[] Stages =
        [.. Enumerable.Range(0, 4).Select(stage => new TreeOfLifeStageConfig { ProducerStage = stage, PointsPerStage = 10,
            ProductionCap = 5, ProductionTimeMinutes = 30, Reward = new() { Amount = 2, Name = "expedition_acorn" } })];

    private readonly TestGame _game = new TestGame { Level = 2 }.Start();
    private readonly CancellationTokenSource _event = new();
    private readonly List<string?> _signals = [];

    public TreePopupTests()
    {
        _game.Screens.CloseAllScreensNow();
        Tree.Initialize(Id, long.MaxValue);
        Tree.SetCurrentStage(2);
        Production.Initialize(Tree, Stages, Stages[2], default);
        SignalBus.Get<TreeOfLifePopupOpenedSignal>().Subscribe(popup => _signals.Add($"opened by {popup.ImpressionSource}"));
        SignalBus.Get<TreeOfLifePopupClosedSignal>().Subscribe(id => _signals.Add($"closed {id}"));
    }

    private TreeOfLifeDataModel Tree => _game.Get<CachedFactory<string, TreeOfLifeDataModel>>().Create(Id);

    private TreeOfLifeProductionHandler Production => _game.Get<CachedFactory<string, TreeOfLifeProductionHandler>>().Create(Id);

    public void Dispose()
    {
        _game.Dispose();
        _event.Dispose();
    }

    [Fact]
    public void A_growth_that_can_not_be_shown_gives_the_player_back_the_sheet()
    {
        _game.ExpectError("This stage is broken");
        Open(grown: true, broken: 2);
        _game.Run(8);
        Assert.Contains("input is free", _signals);
        _game.Press("Close tree");
        _game.Run(1);
        Assert.Contains("closed tree", _signals);
    }

    [Fact]
    public void An_event_that_is_over_closes_the_sheet_before_it_has_opened()
    {
        _event.Cancel();
        Open(grown: true);
        _game.Run(1);
        Assert.Equal(["closed tree", "input is free"], _signals);
    }

    [Fact]
    public void Offline_nobody_can_tell_what_comes_next()
    {
        Open();
        _game.Run(1);
        Assert.Equal(["opened by badge"], _signals);
        Assert.True(_game.IsVisible("Tree's next gift"));
        SignalBus.Get<OfflineModeChangedSignal>().Invoke(GameplayMode.Offline);
        Assert.False(_game.IsVisible("Tree's next gift"));
        SignalBus.Get<OfflineModeChangedSignal>().Invoke(GameplayMode.Online);
        Assert.True(_game.IsVisible("Tree's next gift"));
    }

    [Theory]
    [InlineData(5, 30, 10)]
    [InlineData(7, 45, 9)]
    [InlineData(5, 0, 0)]
    public void What_comes_in_an_hour_is_a_whole_amount(int amount, int minutes, int expected) =>
        Assert.Equal(expected, TreeOfLifeTooltipView.ComputePerHour(amount, minutes));

    /// <param name="broken">The stage that can't be built.</param>
    private void Open(bool grown = false, int broken = -1)
    {
        var sheet = Templates.Create("TreeOfLife/Popup");
        _game.Services.InjectTree(sheet);
        Stage.Add(sheet);
        sheet.Get<TreeOfLifePopupView>()!.Initialize(new()
        {
            EventId = Id, Stages = Stages, UpgradeCurrencyName = "tree_can", LifetimeToken = _event.Token, EventTimeLeft = new(), Handler = Production, DataModel = Tree,
            StagesLibrary = new()
            {
                StageTemplates = [.. Stages.Select(stage => new SceneTemplate(() => stage.ProducerStage == broken
                ? throw new InvalidDataException("This stage is broken") : Build()))]
            },
            GrantInfo = grown ? new() { Steps = [new() { FromStage = 1, ToStage = 2, ToProgress = 10, PointsPerStage = 10, IsStageUpgrade = true }] } : null,
            SortingOrderAllocator = _game.Get<IPopupSortingOrderAllocator>(), IsTimerVisible = true,
            OnDestroyed = () => { }, OnCollect = () => { }, OnActivateTree = () => { }, OnTooltipRequested = _ => { }, OnLevel0OutCompleted = () => _signals.Add("input is free"),
        });
    }

    private static SceneObject Build() => new Slot("Stage") { Content = [new TreeOfLifeStageAssetView(null)] };
}
