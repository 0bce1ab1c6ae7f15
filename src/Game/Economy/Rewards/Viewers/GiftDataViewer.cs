using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Views;
using Oravine.Game.Interface.Widgets.Utilities;

namespace Oravine.Game.Economy.Rewards.Viewers;

/// <summary>A gift's picture over its amount. The kinds differ in how they write the amount.</summary>
public class GiftDataViewer : Element
{
    public const float NativeSize = 160;

    public GiftDataViewer() : base("Gift")
    {
        Size = MinSize = new(NativeSize);
        Content = [Image, CountText];
    }

    /// <summary>It has gone back to whoever keeps it for later.</summary>
    public event Action<GiftDataViewer>? RecycleEnded;

    public Picture Image { get; } = RewardTemplates.Image(null);

    public Label CountText { get; } = RewardTemplates.Amount();

    /// <summary>Whether a new picture brings the viewer back to its own size.</summary>
    public bool IsNativeSize { get; private set; } = true;

    public GiftDataKey? GiftDataKey { get; private set; }

    public void Initialize(GiftData giftData, string art)
    {
        Initialize(giftData, IsNativeSize);
        Image.Art = art;
        if (IsNativeSize)
            Size = new(NativeSize);
    }

    public void Initialize(GiftData giftData, bool isNativeSize = true)
    {
        (IsNativeSize, GiftDataKey) = (isNativeSize, giftData.GetGiftDataKey());
        SetText(giftData.amount);
    }

    public void Initialize(bool isNativeSize) => (IsNativeSize, CountText.Text) = (isNativeSize, "");

    public virtual void SetText(int count) => CountText.Text = $"x{count}";

    public void Activate() => (Active, Alpha) = (true, 1);

    public void Deactivate() => Active = false;

    /// <summary>A click on the picture calls this, and no longer what was given before.</summary>
    public void AddOnClickChestBubbleListener(Action action)
    {
        Image.Find("Bubble")?.Destroy();
        Image.Add(new Button("Bubble", action) { Inset = default });
    }

    public void EndRecycle() => RecycleEnded?.Invoke(this);

    public Tween PlayFadeOutAnimation(Action? onComplete, float duration, float fadeoutDelay, float moveAmount) => new Sequence()
        .Insert(0, this.SlideTo(Offset + new Vector2(0, moveAmount), duration))
        .Insert(fadeoutDelay, this.FadeTo(0, MathF.Max(0, duration - fadeoutDelay)))
        .OnComplete(() => onComplete?.Invoke())
        .Of(this);
}

public sealed class GiftDataViewerChest : GiftDataViewer;

public sealed class GiftDataViewerColorfulChest : GiftDataViewer;

public sealed class GiftDataViewerLife : GiftDataViewer;

public sealed class GiftDataViewerPreBooster : GiftDataViewer;

public sealed class GiftDataViewerLotus : GiftDataViewer;

public sealed class GiftDataViewerShuffle : GiftDataViewer;

public sealed class GiftDataViewerSuperUndo : GiftDataViewer;

public sealed class GiftDataViewerUndo : GiftDataViewer;

public sealed class GiftDataViewerCoin : GiftDataViewer
{
    public override void SetText(int count) => CountText.Text = $"x{Localisation.Number(count)}";
}

public sealed class GiftDataViewerCoinSimple : GiftDataViewer
{
    public override void SetText(int count) => CountText.Text = Localisation.Number(count);
}

public sealed class GiftDataViewerLimitedBooster : GiftDataViewer
{
    public override void SetText(int count) => CountText.Text = GiftLook.Minutes(count);
}

/// <summary>Seconds in all their units: 1h2m5s.</summary>
public sealed class GiftDataViewerLimitlessLife : GiftDataViewer
{
    public override void SetText(int count) =>
        CountText.Text = Part(count / 3600, "HOUR_SHORT") + Part(count / 60 % 60, "MINUTE_SHORT") + Part(count % 60, "SECOND_SHORT");

    private static string Part(int amount, string unit) => amount > 0 ? amount + Localisation.Get(unit) : "";
}

public sealed class GiftDataViewerLimitlessPreBooster : GiftDataViewer
{
    public override void SetText(int count) => CountText.Text = DurationNamingConvention.SecondsToOneLetterFormat(count);
}

public sealed class GiftDataViewerRewardMultiplier : GiftDataViewer
{
    public override void SetText(int count) => CountText.Text = DurationNamingConvention.SecondsToOneLetterFormat(count);
}
