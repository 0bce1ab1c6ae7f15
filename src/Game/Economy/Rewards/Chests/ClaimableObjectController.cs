using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>One gift with its amount, that jumps out of a chest to its place.</summary>
public class ClaimableObjectController : Element
{
    public const float Width = 270;
    public const float Height = 280;

    /// <summary>How long a chest takes to open.</summary>
    public const float OpeningSeconds = 0.9f;

    private const float FlightSeconds = 0.5f;

    private readonly Label _amount = new("", "Amount") { Dock = Side.Bottom, Size = new(Width, 84), Style = Lettering.On(Palette.Deep, 68) };
    private Vector2 _firstPosition;
    private Vector2 _lastPosition;

    public ClaimableObjectController() : base("Gift")
    {
        Size = new(Width, Height);
        Contaiener = new Slot("Content") { Inset = default, Content = [Picture, _amount] };
        Add(Contaiener);
    }

    /// <summary>All that shows.</summary>
    public Element Contaiener { get; }

    public Ease ActivateAnimationCurve { get; init; } = Ease.OutBack;

    protected Picture Picture { get; } = new(name: "Picture") { Dock = Side.Top, Size = new(196), Shadow = 10 };

    /// <summary>Both positions are offsets from the object's anchor.</summary>
    public virtual void Initialize(GiftData giftData, Vector2 firstPosition, Vector2 lastPosition)
    {
        (_firstPosition, _lastPosition) = (firstPosition, lastPosition);
        (Picture.Art, _amount.Text) = (ArtOf(giftData), AmountOf(giftData));
    }

    /// <summary>Writes another amount than the gift's usual one.</summary>
    public void Write(string amount) => _amount.Text = amount;

    public virtual void Prepaire(Vector2 position)
    {
        Offset = position;
        Deactivate();
    }

    public void Activate() => Active = Contaiener.Active = true;

    /// <summary>Waits for the chest to open, and for the delay; then shows and jumps.</summary>
    public Tween ActivateWithAnimation(float animationDelay)
    {
        var start = animationDelay + OpeningSeconds;
        (Offset, Scale) = (_firstPosition, new(0.3f));
        return new Sequence()
            .InsertCallback(start, Appear)
            .Insert(start, this.SlideTo(_lastPosition, FlightSeconds).Ease(ActivateAnimationCurve))
            .Insert(start, this.ScaleTo(1, FlightSeconds).Ease(ActivateAnimationCurve))
            .Unscaled().Of(this);
    }

    public void Deactivate() => Contaiener.Active = false;

    protected virtual string? ArtOf(GiftData gift) => GiftLook.IconOf(gift);

    protected virtual string AmountOf(GiftData gift) => GiftLook.AmountOf(gift);

    private void Appear()
    {
        Activate();
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
    }
}

/// <summary>Coins show their bare number.</summary>
public sealed class CoinClaimableObjectController : ClaimableObjectController
{
    protected override string AmountOf(GiftData gift) => $"{gift.amount}";
}

/// <summary>Time without a limit on lives, in words: 1h 30m.</summary>
public sealed class LimitlessLifeClaimableObjectController : ClaimableObjectController
{
    protected override string AmountOf(GiftData gift) => GiftLook.Seconds(gift.amount);
}

/// <summary>An event's currency shows its bare number.</summary>
public sealed class LotusClaimableObjectController : ClaimableObjectController
{
    protected override string AmountOf(GiftData gift) => $"{gift.amount}";
}

/// <summary>A theme shows its own picture, and no amount.</summary>
public sealed class ThemeClaimableObjectController : ClaimableObjectController
{
    private readonly AsyncImage _themeThumbnailImage = new("Theme") { Inset = default };

    public ThemeClaimableObjectController() => Picture.Add(_themeThumbnailImage);

    public override void Initialize(GiftData giftData, Vector2 firstPosition, Vector2 lastPosition)
    {
        base.Initialize(giftData, firstPosition, lastPosition);
        if (ThumbnailThemeData.GetThemeDataWithThemeId(giftData.type) is not { } theme)
            return;

        Picture.Art = null;
        _themeThumbnailImage.Load(theme.ThumbnailAsset);
    }

    protected override string AmountOf(GiftData gift) => "";
}

/// <summary>Makes the claimable object of each gift type.</summary>
public sealed class ClaimableObjectPrefabContainer : PrefabContainer
{
    public Func<ClaimableObjectController> GetClaimableObjectPrefab(GiftType giftType) => giftType switch
    {
        GiftType.Coin => () => new CoinClaimableObjectController(),
        GiftType.LimitlessLife => () => new LimitlessLifeClaimableObjectController(),
        GiftType.DynamicCurrency => () => new LotusClaimableObjectController(),
        GiftType.Theme => () => new ThemeClaimableObjectController(),
        _ => () => new ClaimableObjectController(),
    };
}
