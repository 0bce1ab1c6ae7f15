using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>The running album on its page of the lobby: time, progress, prize and sets.</summary>
public sealed class AlbumScreenView : Component, ILookReader
{
    private const int InitialCardPoolAmount = 27;
    private const int MaxCardPoolSize = 30;
    private const float SceneryHeight = 340;
    private const float ProgressHeight = 318;

    private readonly RewardsHolderView _chestHolder = RewardHolders.Single(190);
    private readonly RewardsHolderView _chestRewardsHolder = RewardHolders.Row(90, 24, isOnPaper: true);
    private readonly AlbumScrollerView _albumScrollerView = new() { Inset = new(12, 12, SceneryHeight + ProgressHeight + 8, 6) };
    private readonly Badge _roundHolder = new("", Palette.Purple) { Name = "Round", Anchor = Side.TopLeft, Offset = new(120, -110), Scale = new(1.3f), Active = false };
    private readonly Picture _tick = Marks.Tick();
    private readonly Panel _panel = new(Text.Of("TAB_ALBUM")) { Size = new(1005, 1798), Offset = new(0, -20) };
    private readonly RewardPanel _progress;
    private readonly TimerView _timer;
    private readonly Element _infoPopup;
    private CardViewPool _cardViewPool = null!;
    private ICardsTradingConfigDataProvider _tradingConfig = null!;
    private IBackendConfiguration _backend = null!;
    private IAssetManager _assetManager = null!;
    private AlbumViewData? _data;

    private AlbumScreenView()
    {
        var (timeLeft, prize) = (Pill.Timer(), AlbumParts.PrizeFrame(new(260, 236), _chestHolder.Element));
        timeLeft.Name = "Time left";
        timeLeft.Add(_timer = new(timeLeft.Label, TimeFormatterKind.LegacyDurationFormatter));
        prize.Content = [_tick, new TutorialObject(AlbumTutorial.GrandPrize)];
        _progress = new(Text.Of("CARDS_COMPLETE_ALBUM"), prize) { Dock = Side.Top, Offset = new(0, -SceneryHeight), Size = new(1015, ProgressHeight) };
        _infoPopup = AlbumInfoScreenScrollSnap.Build(OnTradingGroupButtonClicked);
        var info = new SmallButton(default, () => _infoPopup.Active = true, Tone.Blue, "icons/question") { Name = "Album info", Size = new(96) };
        // What the prize holds stands below the bar.
        _progress.Title.Inset = _progress.Title.Inset with { Bottom = ProgressHeight - 90 };
        _progress.Bar.Inset = new(36, prize.Size.X + 20, 96, ProgressHeight - 166);
        _progress.Add(_chestRewardsHolder.Element.At(Side.Bottom, -prize.Size.X / 2, 26));
        _panel.AddScenery("headers/album", SceneryHeight);
        _panel.Content =
        [
            _albumScrollerView, timeLeft.At(Side.Top, 14, -62), _progress, _roundHolder,
            info.At(Side.TopRight, 42, 44),
        ];
    }

    [Inject]
    public void Inject(CardViewPool cardViewPool, ICardsTradingConfigDataProvider tradingConfig, IBackendConfiguration backend, IAssetManager assetManager)
    {
        (_cardViewPool, _tradingConfig, _backend, _assetManager) = (cardViewPool, tradingConfig, backend, assetManager);
        cardViewPool.Initialize(CardView.Build, InitialCardPoolAmount, MaxCardPoolSize);
    }

    /// <summary>The look may name the key of the album's "title".</summary>
    public void Read(Newtonsoft.Json.Linq.JObject values) => _panel.Headline!.Text = Text.Of((string?)values["title"] ?? "TAB_ALBUM");

    public void Initialize(AlbumViewData data)
    {
        _data = data;
        UpdateProgress(data.UniqueCollectedCardsAmount.Value);
        _timer.BindTimer(data.TimeLeft);
        _chestHolder.SetRewards(data.Prize);
        if (CardsDataUtility.GetChestItems(data.Prize) is { } items)
            _chestRewardsHolder.SetRewards(items);
        (_roundHolder.Active, _roundHolder.Text) = (data.SubEventIndex > 1, $"{data.SubEventIndex}");
        _albumScrollerView.Initialize(data.SetsInOrder());
        Subscriptions.Of(this)
            .OnChange(data.UniqueCollectedCardsAmount, UpdateProgress)
            .On<CardsEventEndedSignal>(() => _infoPopup.Active = false);
    }

    /// <summary>Makes ready what a tap on a set shows. The pictures only come onto this device, for together they are too large for the memory.</summary>
    public Task InitializeCardsPool()
    {
        foreach (var card in _data!.Cards.Where(card => card.IsExists && !_assetManager.IsCached(card.Asset)))
            _assetManager.DownloadDependencies(card.Asset, new(nameof(AlbumScreenView), LogEnabled: false)).Forget();
        return _cardViewPool.InitializePoolAsync();
    }

    public void ClearCardsPool() => _cardViewPool.ClearPool();

    public void OnTradingGroupButtonClicked()
    {
        SignalBus.Get<AlbumInfoButtonClickedSignal>().Invoke("join_fb_group", 3);
        _backend.OpenPage(_tradingConfig.GroupLink);
    }

    protected override void OnDestroy()
    {
        _timer.UnBindTimer();
        ClearCardsPool();
    }

    private void UpdateProgress(int collected)
    {
        var isComplete = collected == _data!.CardsToCollect;
        _progress.Bar.ShowCount(collected, _data.CardsToCollect);
        (_progress.Title.Text, _tick.Active) = (Text.Of(isComplete ? "CARDS_ALBUM_COMPLETE" : "CARDS_COMPLETE_ALBUM"), isComplete);
    }

    [Template("Albums/Album")]
    private static SceneObject Build()
    {
        var view = new AlbumScreenView();
        return new Slot("Album view") { Inset = default, Content = [view._panel, view._infoPopup, view] };
    }
}
