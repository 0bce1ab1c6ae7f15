using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>One card, wherever it is shown: owned or missing, plain or golden, with its stars and badges.</summary>
public sealed class CardView : Component
{
    public static readonly Vector2 Size = new(285, 382);

    private const int MaxRarity = 5;

    private readonly CardViewStateHandler _cardViewStateHandler = new(MaxRarity);
    private readonly Button _button = new("Card") { Size = Size, MinSize = Size, PressedScale = 0.95f, Colors = new(Color.White, Color.White, Color.White) };
    private readonly Badge _newCardBadge = new(Text.Of("CARDS_NEW")) { Name = "New" };
    private readonly Badge _duplicatedCardBadge = new("", Palette.Green) { Name = "Spare copies" };
    private CardViewData? _data;
    private Action? _onClick;

    private CardView()
    {
        foreach (var badge in (Badge[])[_newCardBadge, _duplicatedCardBadge])
            (badge.Anchor, badge.Offset, badge.Scale, badge.EulerAngles) = (Side.TopLeft, new(48, -62), new(1.15f), new(0, 0, 10));
        _button.Clicked += () => (_onClick ?? OpenCard)();
        _button.Content = [_cardViewStateHandler, _newCardBadge, _duplicatedCardBadge, this];
    }

    public Element Element => _button;

    public static CardView Build() => new();

    /// <summary>Ends when the card's picture is there.</summary>
    /// <param name="showMissingCardFrame">A missing common card gets a frame, for a place where it stands alone.</param>
    public Task Initialize(CardViewData data, Color setColor, bool showDuplicatesBadge, bool showMissingCardFrame, bool isClickable)
    {
        Follow(data);
        (_button.Name, _button.Tappable) = ($"Card {data.Id}", isClickable);
        if (showMissingCardFrame && data is { Type: CardType.Common, IsExists: false })
            _cardViewStateHandler.Play(CardState.DisabledWithFrameCard);
        else
            _cardViewStateHandler.PlayState(data.Type, data.IsExists);
        _cardViewStateHandler.UpdateRarity(data.Rarity);
        _cardViewStateHandler.ShowName(Text.Of(data.LocalizationKey, "Card Name"), Tone.Of(setColor));
        UpdateBadges(showDuplicatesBadge);
        return _cardViewStateHandler.LoadArt(data.Asset);
    }

    public void Show() => _button.Active = true;

    public void Hide() => _button.Active = false;

    public void DeInitialize()
    {
        ResetButtonFunctionality();
        Follow(null);
        _cardViewStateHandler.LoadArt(null).Forget();
    }

    public void ChangeButtonFunctionality(Action action) => _onClick = action;

    public void ResetButtonFunctionality() => _onClick = null;

    /// <summary>Shows the number of copies anew, which no signal tells.</summary>
    public void RefreshBadges() => UpdateBadges(showDuplicatesBadge: true);

    protected override void OnDestroy() => Follow(null);

    private void Follow(CardViewData? data)
    {
        _data?.IsNew.OnValueChanged -= OnIsNewChanged;
        _data = data;
        _data?.IsNew.OnValueChanged += OnIsNewChanged;
    }

    private void OnIsNewChanged(bool isNew) => RefreshBadges();

    private void UpdateBadges(bool showDuplicatesBadge)
    {
        if (_data == null)
            return;

        _newCardBadge.Active = _data.IsNew.Value;
        _duplicatedCardBadge.Active = showDuplicatesBadge && !_data.IsNew.Value && _data.Amount > 1;
        _duplicatedCardBadge.Text = $"+{_data.Amount - 1}";
    }

    private void OpenCard()
    {
        if (_data != null)
            SignalBus.Get<CardItemClickedSignal>().Invoke(_data.Id);
    }
}
