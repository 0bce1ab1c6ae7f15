using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Home.Banners.Views;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>Offers the pass to a player who is about to give a level up: its perks, and what would help in this very level.</summary>
public sealed class QiroPassBannerView : Component, IQiroPassBannerView, IBannerAnalyticsContext
{
    internal const float PictureSize = 132;

    private const int MaxPerksCount = 3;

    private readonly BannerClickTrigger _trigger = new();
    private readonly QiroPassInLevelRewardView _inLevelReward = new();
    private readonly Row _perks = new(14, "Perks");
    private readonly LocalizedText _outOfSpace = Words("PASS_BANNER_OUT_OF_SPACE");
    private readonly LocalizedText _outOfTime = Words("PASS_BANNER_OUT_OF_TIME");
    private readonly LocalizedText _bombExploded = Words("PASS_BANNER_BOMB");
    private readonly LocalizedText _otherwise = Words("PASS_BANNER");
    private string _eventId = "";
    private string _purchaseSource = "";
    private int _offerIndex = -1;
    private string? _itemsList;

    public void Initialize(string eventId, IReadOnlyDictionary<string, Sprite>? perkImages, string failReason, ILogger logger)
    {
        _eventId = eventId;
        // The level goes on a moment after the purchase; until then nothing is left to offer.
        Subscriptions.Of(this).On(SignalBus.Get<QiroPassOfferPurchaseSuccessSignal>(), eventId, _ => Hide()).On(SignalBus.Get<QiroPassOfferOverSignal>(), eventId, Hide);
        _purchaseSource = failReason switch
        {
            "out_of_time" => "out of time",
            "out_of_space" => "out of space",
            "restart" or "quit" => failReason,
            _ => "bomb",
        };
        if (perkImages?.Count > MaxPerksCount)
        {
            logger.Error($"Required perks number {perkImages.Count} is invalid, banner was deactivated!", QiroPassLiveOpConst.Tag);
            Hide();
            return;
        }

        _perks.DestroyChildren();
        foreach (var picture in perkImages?.Values ?? [])
            _perks.Add(new Picture(picture) { Size = new(PictureSize), MinSize = new(PictureSize), KeepShape = true, Shadow = 5 });
        _inLevelReward.Initialize(failReason);
        (_outOfTime.Active, _outOfSpace.Active, _bombExploded.Active) = (failReason == "out_of_time", failReason == "out_of_space", failReason == "bomb_went_off");
        _otherwise.Active = !_outOfTime.Active && !_outOfSpace.Active && !_bombExploded.Active;
    }

    public void Hide() => (Owner.Parent ?? Owner).Active = false;

    public void SetBannerAnalyticsContext(int offerIndex, string? itemsList) => (_offerIndex, _itemsList) = (offerIndex, itemsList);

    public void OnClick()
    {
        _trigger.Click();
        SignalBus.Get<QiroPassShowOfferPopupSignal>().Invoke(_eventId, new(_purchaseSource, "fail_are_you_sure_screen", _offerIndex, _itemsList, Sku: null));
    }

    private static LocalizedText Words(string key) =>
        new(Text.Of(key)) { Dock = Side.Top, Offset = new(0, -24), Size = new(900, 68), Style = Lettering.Edged(54), Color = Tone.Yellow.Light };

    [Template(PassLayout.Folder + "Banner")]
    private static SceneObject Build()
    {
        const float frame = 16;
        var view = new QiroPassBannerView();
        var prizes = new Row(24, "Prizes") { Offset = new(0, 28), Content = [view._inLevelReward, view._perks] };
        var more = new SmallButton(Text.Of("PASS_SEE"), view.OnClick, Tone.Green) { Name = "See pass", Size = new(360, 98), Spends = true };
        var frameMould = Moulds.GoldFrame;
        var card = new Plate(frameMould, "Card")
        {
            Inset = default,
            Content =
            [
                new Plate(Moulds.VioletRays, "Rays") { Inset = new(frame, frame, frame, frame + frameMould.Lip) },
                view._outOfSpace, view._outOfTime, view._bombExploded, view._otherwise, prizes, more.At(Side.Bottom, 0, 36),
            ],
        };
        return new Button("Pass banner", view.OnClick) { Size = new(1029, 384), PressedScale = 0.98f, Spends = true, Content = [card, view._trigger, view] };
    }
}

/// <summary>What the player gets at once to go on with a lost level.</summary>
public sealed class QiroPassInLevelRewardView : Element
{
    private readonly Picture _removeTiles = Icon("icons/add-slot");
    private readonly Picture _extraTime = Icon("icons/clock");
    private readonly Picture _undo = Icon("icons/restart");

    public QiroPassInLevelRewardView() : base("In the level")
    {
        Size = MinSize = new(QiroPassBannerView.PictureSize);
        Content = [_removeTiles, _extraTime, _undo];
    }

    public void Initialize(string failReason)
    {
        (_removeTiles.Active, _extraTime.Active, _undo.Active) = (failReason == "out_of_space", failReason == "out_of_time", failReason == "bomb_went_off");
        Active = _removeTiles.Active || _extraTime.Active || _undo.Active;
    }

    private static Picture Icon(string art) => new(art) { Size = new(QiroPassBannerView.PictureSize), Shadow = 5, Active = false };
}
