using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Teams.CardAlbums;

namespace Oravine.Game.Tests.Home;

public sealed class AlbumPageTests
{
    [Theory]
    [InlineData(11, false, "Unlock", "Unlocks at level 18", "active_season_under_level")]
    [InlineData(18, false, "News", "Coming soon", "coming_soon")]
    [InlineData(18, true, "News", "Stay tuned!", "stay_tuned")]
    public void Without_an_album_the_tab_opens_a_page_that_says_why(int level, bool knowsAlbums, string label, string text, string state)
    {
        using var game = new TestGame { Level = level }.Start();
        game.Get<TutorialsDataModel>().SetMetaData(CardsActiveEvent.FeatureName, "unlock_popup_shown", knowsAlbums);
        var opened = new List<string>();
        using var heard = new Subscriptions().On(SignalBus.Get<AlbumScreenOpenedSignal>(), (string _, string told) => opened.Add(told));
        Open(game, "TAB_ALBUM");
        Assert.Equal((true, text), (game.IsVisible(label), game.Text(label)));
        Assert.Equal([state], opened);
        Assert.Equal(SequenceKind.Album, game.Get<IActionSequencerService>().ActiveSequenceKind);

        Open(game, "TAB_HOME");
        Assert.Equal(SequenceKind.Lobby, game.Get<IActionSequencerService>().ActiveSequenceKind);
    }

    [Fact]
    public void Of_two_albums_on_their_way_only_the_newer_stays()
    {
        var albums = new SlowAlbums();
        using var game = new TestGame { Level = 18, Bind = bind => bind.Instance<ICardsActiveEvent>(albums) }.Start();
        albums.Assets = game.Get<IAssetManager>();
        game.RunUntil(() => albums.Waiting.Count == 1);
        SignalBus.Get<CardsUpdateActiveEventSignal>().Invoke("summer");
        game.RunUntil(() => albums.Waiting.Count == 2);
        albums.Waiting[1].SetResult();
        game.Run(0.2);
        albums.Waiting[0].SetResult();
        Open(game, "TAB_ALBUM");
        Assert.True(game.Find("Album page")!.GetAllBelow<Album>(inactive: true).Single().HasCards);
        Assert.False(game.IsVisible("Placeholder"));
    }

    private static void Open(TestGame game, string tab)
    {
        game.PressWhenReady(tab);
        game.Run(1);
    }

    [Template("Tests/Album")]
    private static SceneObject Build() => new Slot { new Album() };

    private sealed class Album : AlbumScreenView
    {
        public bool HasCards { get; private set; }

        public override Task InitializeCardsPool() => Task.FromResult(HasCards = true);

        public override void ClearCardsPool() => HasCards = false;
    }

    private sealed class SlowAlbums : ICardsActiveEvent
    {
        public List<TaskCompletionSource> Waiting { get; } = [];

        public IAssetManager Assets { get; set; } = null!;

        public bool IsActive => true;

        public string EventId => "spring";

        public CancellationToken CancellationToken => CancellationToken.None;

        public int TotalCardsCollected => 0;

        public int? UnlockLevel => null;

        public async Task<AlbumScreenView?> InstantiateAlbumScreenPopup(SceneObject parent)
        {
            Waiting.Add(new());
            await Waiting[^1].Task;
            return (await Assets.InstantiateAsync(new AddressableAsset("Tests/Album"), new("Test"), parent)).Result!.Get<Album>();
        }
    }
}
