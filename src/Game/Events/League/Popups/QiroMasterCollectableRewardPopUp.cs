/*
 * Presents a won gem and queues its gift while opening, so the payment doesn't depend on how the
 * pop-up is closed. Activate fills the picture, name and amount from the arguments and then calls
 * QueueReward, which clears the pending gem and queues the gift. Deactivate starts the collecting
 * animation and hands it the opener's callback. The collect button therefore only closes.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Events.League.Lobby;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.League.Popups;

/// <param name="onComplete">Called when the reward has flown to its counter.</param>
public sealed class QiroMasterCollectableRewardPopUpArguments(CollectableProgressData collectableProgress, ChestInfo? chestInfo, Action? onComplete) : ScreenArguments
{
    public CollectableProgressData CollectableProgress => collectableProgress;

    public ChestInfo? ChestInfo => chestInfo;

    public Action? OnComplete => onComplete;
}

/// <summary>Shows the gem of a block whose last level is won, and pays its reward as it opens.</summary>
public sealed class QiroMasterCollectableRewardPopUp : PopUp
{
    public const string Name = "QiroMasterCollectableRewardPopUp";

    private readonly AsyncImage _gem = new("Gem") { Size = new(340), Shadow = 14 };
    private readonly Rays _particles = new() { Size = new(900) };
    private readonly Label _gemName = new(name: "Gem name") { Size = new(800, 90), Style = Lettering.Title, Color = Palette.Caption };
    private readonly Pill _amount = new("icons/coin", "", height: 110) { Name = "Amount" };
    private IGiftManager _gifts = null!;
    private QiroMasterPlayerProgress _progress = null!;
    /// <summary>
    /// Kept from Activate until Deactivate, which still needs the callback. Arguments of another
    /// type leave it null.
    /// </summary>
    private QiroMasterCollectableRewardPopUpArguments? _arguments;

    public override string GetName() => Name;

    [Inject]
    public void Inject(IGiftManager gifts, QiroMasterPlayerProgress progress) => (_gifts, _progress) = (gifts, progress);

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _arguments = screenArguments as QiroMasterCollectableRewardPopUpArguments;
        // Without fitting arguments nothing is shown or queued, and the pending gem stays pending.
        if (_arguments is not { } arguments)
            return;

        var gem = QiroMasterCollectableItemSO.GetCollectableItemSO(arguments.CollectableProgress.collectableId);
        _gem.Load(gem.CollectableSprite);
        _gemName.Text = Text.Of(gem.localizationKey);
        SetRewardData(arguments.ChestInfo);
        _particles.Active = true;
        UpdateAllSortOrderElements();
        QueueReward();
    }

    public override void Deactivate(CloseScreenArguments closeScreenArguments)
    {
        base.Deactivate(closeScreenArguments);
        _particles.Active = false;
        // The callback is handed over, not called here, because the opener should go on only after
        // the animation.
        CollectibleAnimationManager.Instance.StartToAnimate(_arguments?.OnComplete);
    }

    public void OnCollectButtonDown() => OnCloseButtonDown();

    private void SetRewardData(ChestInfo? chest)
    {
        // Only the first gift counts. Without a chest, or with an empty list, the gift is null and
        // the amount is hidden.
        var gift = chest?.giftList.FirstOrDefault();
        _amount.Active = gift != null;
        _amount.Text = $"{gift?.amount}";
    }

    // The mark and the reward reach the disk together.
    private void QueueReward()
    {
        var reward = _progress.collectableRewardPopUpData;
        // Puts the id back to EMPTY_ID, which makes ShouldShow false, so the gem no longer counts
        // as waiting. The chest in this data is left alone; the gift below comes from the
        // arguments.
        reward.SetCollectableToEmpty();
        _progress.collectableRewardPopUpData = reward;
        // The pattern fails on a missing chest and on an empty list alike, and then nothing is
        // queued.
        if (_arguments?.ChestInfo?.giftList is [var gift, ..])
            _gifts.QueueGiftData(gift, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GemReward));
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new QiroMasterCollectableRewardPopUp();
        var stage = new Slot("Stage")
        {
            Size = new(800, 400), Content = [popUp._particles, popUp._gem, Marks.Sparkle(-230, 90, 76), Marks.Sparkle(220, 130, 56), Marks.Sparkle(240, -70, 42)],
        };
        var root = MessageLayout.BuildWithScenery(
            popUp, Name, Text.Of("GEM_REWARD_TITLE"), popUp.OnCloseButtonDown, "headers/league",
            [stage, popUp._gemName, popUp._amount, new BigButton(Text.Of("GEM_REWARD_COLLECT"), popUp.OnCollectButtonDown)]);
        var about = SmallButton.WithIcon("icons/about", tone: Tone.Blue);
        about.Name = "About gems";
        about.Add(new InfoPopUpOpenButton(QiroMasterGemInfoPopUp.Name));
        // Relies on the layout having put a Panel below the root; the about button is pinned to
        // its corner.
        root.GetBelow<Panel>()!.Add(about.At(Side.TopLeft, 6, -4));
        return root;
    }
}
