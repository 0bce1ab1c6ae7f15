using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Teams.CardAlbums.Trading;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>A page of the carousel: one set with its cards, its progress and its reward.</summary>
public sealed class SetPopupView : Component
{
    private const int Columns = 3;
    private const float CoverHeight = 345;
    private const float FirstRow = 850;

    private static readonly Vector2 Pitch = new(326, 456);

    private readonly List<CardView> _cardViews = [];
    private readonly RewardsHolderView _rewardsHolder = RewardHolders.Row(150, 4);
    private readonly Picture _tick = Marks.Tick();
    private readonly Slot _cardsSection = new("Cards") { Anchor = Side.Top };
    private readonly Badge _sent = new(Text.Of("CARDS_SENT"), Palette.Green) { Name = "Sent", Anchor = Side.Top, Offset = new(0, -220), Scale = new(2), Active = false };
    private readonly RewardPanel _progress;
    private readonly SetCover _cover;
    private CardViewPool _cardViewPool = null!;
    private SetViewData? _data;
    private SetViewData? _shownCards;

    public SetPopupView()
    {
        Prize = AlbumParts.PrizeFrame(new(346, 226), _rewardsHolder.Element);
        Prize.Add(_tick);
        _progress = new(Text.Of("CARDS_COMPLETE_SET"), Prize) { Dock = Side.Top, Offset = new(0, -CoverHeight), Size = new(1015, 200) };
        (_progress.Bar.Tone, _progress.Bar.Inset) = (Tone.Green, new(36, Prize.Size.X + 20, 96, 40));
        Panel = new("Set", Close) { Size = new(1005, 2020), Offset = new(0, 20) };
        _cover = new(Panel.AddScenery("headers/album", CoverHeight));
        // The card from which it was sent still lies open over the page.
        _sent.Add(new Canvas { OverrideSorting = true, Layer = SortingLayers.Rewards });
        Panel.Content = [_progress, _cardsSection, _sent, this];
    }

    public Panel Panel { get; }

    public Element Prize { get; }

    public int Position => _data?.Position ?? 0;

    [Inject]
    public void Inject(CardViewPool cardViewPool) => _cardViewPool = cardViewPool;

    public void Initialize(SetViewData data)
    {
        if (data == _data)
            return;

        Follow(data);
        Panel.Name = $"Page {data.SetId}";
        Panel.Mould = Panel.Mould with { Bottom = Color.Lerp(Panel.Mould.Top, data.SetColor, 0.25f) };
        (Panel.Headline!.Text, Panel.Headline.Tone) = (Text.Of(data.LocalizationKey, "Set Name"), Tone.Of(data.SetColor));
        _progress.Title.Color = Panel.Headline.Tone.Lip;
        _cover.Load(data.SetComponentAsset);
        _rewardsHolder.SetRewards(data.Rewards);
        UpdateProgress(data.CollectedCards.Value);
    }

    /// <summary>Shows the set's cards once their pictures are there, unless they stand there already.</summary>
    public async Task UpdateCards()
    {
        if (_data is not { } set || _shownCards == set)
            return;

        (_shownCards, _cardsSection.Active) = (set, false);
        var cards = set.CardsInOrder();
        while (_cardViews.Count < cards.Count && _cardViewPool.Get(_cardsSection) is { } view)
        {
            view.Element.Offset = new((_cardViews.Count % Columns - 1) * Pitch.X, -FirstRow - _cardViews.Count / Columns * Pitch.Y);
            _cardViews.Add(view);
        }

        foreach (var (index, view) in _cardViews.Index())
            view.Element.Active = index < cards.Count;
        await CardViewPool.WaitForPictures(Task.WhenAll(cards.Zip(_cardViews, (card, view) =>
            view.Initialize(card, set.SetColor, showDuplicatesBadge: true, showMissingCardFrame: false, isClickable: true)).ToList()));
        if (_shownCards == set)
            _cardsSection.Active = true;
    }

    public void ReturnCards()
    {
        _cardViews.ForEach(_cardViewPool.Return);
        _cardViews.Clear();
    }

    public void Close() => SignalBus.Get<SetPopupCloseButtonClickedSignal>().Invoke();

    public void PlaySentScenario(bool result)
    {
        if (!result)
            return;

        (_sent.Active, _sent.Alpha) = (true, 1);
        _sent.FadeTo(0, 0.4f).Delay(2.5f).Unscaled();
    }

    protected override void OnCreate() => Subscriptions.Of(this)
        .On<CardGivenSignal>(() => PlaySentScenario(true))
        .On<CardPopupCloseSignal>(() => _cardViews.ForEach(card => card.RefreshBadges()));

    protected override void OnDestroy() => Follow(null);

    private void Follow(SetViewData? data)
    {
        _data?.CollectedCards.OnValueChanged -= UpdateProgress;
        _data = data;
        _data?.CollectedCards.OnValueChanged += UpdateProgress;
    }

    private void UpdateProgress(int collected)
    {
        _progress.Bar.ShowCount(collected, _data!.CardsData.Count);
        (_progress.Title.Text, _tick.Active) = (Text.Of(_data.IsComplete ? "CARDS_SET_COMPLETE" : "CARDS_COMPLETE_SET"), _data.IsComplete);
    }
}
