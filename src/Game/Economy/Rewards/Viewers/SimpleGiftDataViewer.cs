using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views;
using Oravine.Game.Interface.Widgets.Items;
using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Game.Economy.Rewards.Viewers;

/// <summary>Shows any one gift, and can bounce.</summary>
public class SimpleGiftDataViewer : Element
{
    private Tween? _scaleTweener;

    public SimpleGiftDataViewer() : base("Gift")
    {
        ImageContainer = new Slot("Image") { Inset = default, Content = [Image] };
        Content = [ImageContainer, CountText];
        MultiplyImageSize();
    }

    public Picture Image { get; } = RewardTemplates.Image(null);

    public Label CountText { get; } = RewardTemplates.Amount();

    /// <summary>What bounces.</summary>
    public Element ImageContainer { get; }

    public float ImageSizeMultiplier { get; set; } = 1;

    public bool IsSecondsToOneLetterFormatEnable { get; init; }

    public void Initialize(GiftData giftData)
    {
        SetText(giftData);
        SetSprite(GiftLook.IconOf(giftData));
    }

    public void InitializeWithSmallGift(GiftData giftData)
    {
        SetText(giftData);
        SetSprite(SimpleGiftDataViewerData.GetSmallSimpleGiftDataViewerDataWithGiftData(giftData)?.GiftSprite);
    }

    public virtual void SetText(GiftData giftData)
    {
        var amount = giftData.amount;
        CountText.Active = amount > 0;
        CountText.Text = giftData.giftType.Unit() switch
        {
            GiftUnit.Seconds => IsSecondsToOneLetterFormatEnable ? DurationNamingConvention.SecondsToOneLetterFormat(amount) : MinutesAndSeconds(amount),
            GiftUnit.Minutes => GiftLook.Minutes(amount),
            GiftUnit.Coins => $"x{Localisation.Number(amount)}",
            _ => $"x{amount}",
        };
    }

    public void SetSprite(string? art)
    {
        Image.Art = art;
        MultiplyImageSize();
    }

    public void MultiplyImageSize() => Size = MinSize = new(GiftDataViewer.NativeSize * ImageSizeMultiplier);

    public void Bounce(float duration, Curve curve)
    {
        ClearTweens();
        _scaleTweener = Tween.To(0f, 1f, duration, time => ImageContainer.Scale = new(curve.Evaluate(time))).Ease(Ease.Linear).Of(this);
    }

    public void ClearTweens() => _scaleTweener?.Kill();

    protected static string MinutesAndSeconds(int seconds) => $"{seconds / 60:D2}:{seconds % 60:D2}";
}

/// <summary>Shows a gift as it will be with a multiplier.</summary>
public sealed class MultipliedGiftDataViewer : SimpleGiftDataViewer
{
    private int _giftAmount;
    private int _giftMultiplier = 1;
    private GiftType _giftType;

    public override void SetText(GiftData giftData)
    {
        (_giftType, _giftAmount) = (giftData.giftType, giftData.amount);
        CountText.Active = _giftType == GiftType.GiftBox || _giftAmount > 0;
        UpdateText();
    }

    public int GetGiftMultiplier() => _giftMultiplier;

    public void SetGiftMultiplier(int multiplier)
    {
        _giftMultiplier = multiplier;
        UpdateText();
    }

    /// <summary>The gifts that were given stay as they are.</summary>
    public List<GiftData> MultiplyGiftDataList(List<GiftData> giftList) => _giftMultiplier == 1 ? giftList : giftList.ConvertAll(gift =>
    {
        var copy = gift is DynamicCurrencyGiftData named ? new DynamicCurrencyGiftData(gift, named.currencyName) : new GiftData(gift);
        copy.MultiplyGiftAmount(_giftMultiplier);
        return copy;
    });

    private void UpdateText()
    {
        var total = _giftAmount * _giftMultiplier;
        CountText.Text = _giftType switch
        {
            _ when _giftAmount < 1 => $"x{_giftMultiplier}",
            GiftType.LimitlessLife => $"x{MinutesAndSeconds(total)}",
            GiftType.Coin => $"x{Localisation.Number(total)}",
            GiftType.LimitedBooster => GiftLook.Minutes(total),
            _ => $"x{total}",
        };
    }
}
