using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.MiniGames.Tutorials;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Tests.Interface.Tutorials;

/// <summary>A lobby with a button and an area that canvases can point at, for the chains of features.</summary>
public abstract class TutorialChainTest : IDisposable
{
    protected const string EventId = "event";
    protected const string Target = "TestTarget";

    protected static readonly IAsset Unloadable = new AddressableAsset("Tests/Tutorials/Nowhere");

    protected TutorialChainTest()
    {
        Game.Start().Run(1);
        Game.AllowErrors("Tests/Tutorials/Nowhere");
        UIContainer.Instance!.Owner.Add(TutorialObject.On(new Button(Target, () => Presses++) { Size = new(200), Offset = new(0, 300) }, Target));
        Listening
            .On(SignalBus.Get<MiniGameTutorialSeenSignal>(), EventId, () => Heard.Add("seen"))
            .On(SignalBus.Get<MiniGameTutorialStepClicked>(), EventId, step => Heard.Add($"clicked {step}"))
            .On(SignalBus.Get<MiniGameTutorialStepImpression>(), EventId, step => Heard.Add($"shown {step}"));
    }

    protected static bool IsShown => Stage.Find<LobbyTutorialCanvas>() != null;

    protected static MenuManager Menu => UIContainer.Instance!.MenuManager;

    protected TestGame Game { get; } = new() { Level = 12, Bind = bind => bind.Single<RunningAlbum>().AsInterfacesAndSelf() };

    protected Subscriptions Listening { get; } = new();

    protected List<string> Heard { get; } = [];

    protected int Presses { get; private set; }

    protected IActionSequencerService Sequencer => Game.Get<IActionSequencerService>();

    public void Dispose()
    {
        Listening.Dispose();
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>A canvas with a step on the target for each id.</summary>
    protected static IAsset CanvasOf(params string[] stepIds) => CanvasOf([.. stepIds.Select(id => new CanvasStep(id, Target) { Id = id })]);

    protected static IAsset CanvasOf(CanvasStep[] steps)
    {
        var key = $"Tests/Tutorials/{string.Join('+', steps.Select(step => $"{step.Id}@{step.Target}"))}";
        Templates.Register(key, () => TutorialCanvas.Build("Test canvas", steps));
        return new AddressableAsset(key);
    }

    /// <summary>Checks that the canvas says this, and presses its target.</summary>
    protected void DoStep(string words)
    {
        Game.Run(0.6);
        Assert.Equal(words, Stage.Find<LobbyTutorialCanvas>()?.GetBelow<LocalizedText>()?.Shown);
        Game.Press(Target);
    }

    /// <summary>No canvas stands, the lobby can be used, and what is queued next runs.</summary>
    protected void AssertLobbyIsFree()
    {
        var hasRun = false;
        Sequencer.ChangeSequenceKind(SequenceKind.Lobby);
        Sequencer.AddAction(SequenceKind.Lobby, new RunCallbackGameAction(int.MaxValue, () => hasRun = true));
        Game.Run(4);
        Assert.Equal((false, true, true, true, true), (IsShown, hasRun, Menu.IsSwipeEnabled, Menu.AreMenuItemsEnabled, Game.CanPress("Play")));
    }

    protected sealed class RunningAlbum : ICardsActiveEvent
    {
        public bool IsActive => true;

        public string EventId => "album";

        public int? UnlockLevel => 1;

        public CancellationToken CancellationToken => CancellationToken.None;

        public int TotalCardsCollected { get; set; } = 3;

        public CardsEvent? ActiveEvent => null;

        public string EventKey => "album";

        public int TotalCardsInAlbum => 0;

        public int UniqueCardsCollected => 0;

        public int UniqueCardsTotalRarityValue => 0;

        public int TotalSetsCompleted => 0;

        public int TotalSetAmount => 0;

        public float SeasonBarProgress => 0;

        public bool ShouldShowAlbumBadgeOnAlbum() => false;

        public IAsset? GetLiveOpAsset(string assetName) => null;

        public CardGenerationData? GetCardGenerationData() => null;

        public (CardViewData? Card, Color Color) GetCardViewDataById(string? cardId) => default;

        public void AddCard(string cardId) => throw new NotSupportedException();

        public void Register(CardsEvent cardsEvent) => throw new NotSupportedException();

        public void UnRegister(string eventId) => throw new NotSupportedException();

        public Task<AlbumScreenView?> InstantiateAlbumScreenPopup(SceneObject parent) => Task.FromResult<AlbumScreenView?>(null);
    }
}
