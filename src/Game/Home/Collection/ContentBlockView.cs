/*
 * Draws one pack card and runs the claim of its reward. SetData stores the block, and ShowState
 * derives the look of the parts from its state. A claim click starts the collect animation and
 * shows the card as unlocked at once; the claim and reward signals go out only after the
 * animation, if the data model still has the block as claimable. Until then _collecting marks the
 * block, so that a refresh keeps the unlocked look and a second click does nothing. Construct must
 * have run before a claim, which asks the data model.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Collection;

/// <summary>A pack of levels as a card: its sticker, how far the player has come, and its reward.</summary>
public sealed class ContentBlockView : Element, IPointerClick
{
    private const float RewardSize = 96;

    /// <summary>
    /// Look of the card in the Current and Pitwarden states, picked in ShowState.
    /// </summary>
    private static readonly Mould Now = Moulds.Card with { Outline = 12, OutlineColor = Palette.Yellow, Rim = 4, RimColor = Tone.Yellow.Outline };

    private readonly Plate _card = new(Moulds.Card, "Card") { Inset = default };
    private readonly AsyncImage _contentSticker = new("Sticker") { Dock = Side.Top, Offset = new(0, -18), Size = new(226), Shadow = 6 };
    private readonly Label _contentNameText = new(name: "Name")
    {
        Dock = Side.Top, Offset = new(0, -248), Size = new(380, 60), Style = Lettering.Heavy(46), Color = Palette.Plum,
    };

    private readonly ProgressBar _progress = new() { Dock = Side.Bottom };
    private readonly Picture _done = new("icons/tick", "Done") { Dock = Side.Bottom, Offset = new(0, 44), Size = new(96) };
    private readonly Plate _lock = Marks.Lock();
    private readonly RewardsHolderView _rewardsHolderView = RewardHolders.Single(RewardSize);
    private readonly CollectablesView _collectablesView = RewardHolders.Collectables();
    private readonly SmallButton _claimButton;
    private ContentBlocksDataModel _dataModel = null!;
    private ContentBlockViewData? _viewData;
    /// <summary>
    /// The block whose reward animation is running. Its own State may still say Claimable, so
    /// SetData shows it as Unlocked instead.
    /// </summary>
    private ContentBlockViewData? _collecting;

    public ContentBlockView() : base("Block")
    {
        Size = MinSize = new(440, ContentBlockList.RowHeight);
        _claimButton = new(Text.Of("CLAIM"), OnClaimButtonClicked, Tone.Green) { Name = "Collect", Dock = Side.Bottom, Offset = new(-66, 50), Size = new(256, 92) };
        (CollectHolder.Dock, CollectHolder.Offset) = (Side.Bottom, new(144, 30));
        _lock.Offset = new(-60);
        Content = [_card, _contentSticker, _contentNameText, _progress, _done, _lock, _claimButton, CollectHolder, _collectablesView.Element];
    }

    private Element CollectHolder => _rewardsHolderView.Element;

    [Inject]
    public void Construct(ContentBlocksDataModel dataModel) => _dataModel = dataModel;

    public void SetData(ContentBlockViewData? data)
    {
        // A gap in the row arrives here as null; the row has already hidden the card, so the old
        // contents may stay.
        if (data == null)
            return;

        _viewData = data;
        _contentNameText.Text = Text.Of(data.Id);
        _contentSticker.Load(data.Sticker);
        _rewardsHolderView.SetRewards(data.Rewards);
        ShowState(data, data == _collecting ? ContentBlockState.Unlocked : data.State);
    }

    public void OnClaimButtonClicked()
    {
        // Needs a claimable block with rewards, and stops a repeat while this view still animates
        // the same block.
        if (_viewData is not { State: ContentBlockState.Claimable, Rewards: { } rewards } block || block == _collecting)
            return;

        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        // Has to start before ShowState: an async method runs up to its first wait at once, so
        // _collecting is set and the centre of the reward holder is read while the holder is still
        // shown. ShowState then hides it.
        PlayCollectableAnimation(block, rewards).Forget();
        ShowState(block, ContentBlockState.Unlocked);
        _contentSticker.PunchScale(new(0.2f), 0.5f, 6).Unscaled();
    }

    /// <summary>A locked pack points to the level that opens it.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (!_lock.Active)
            return;
        // Punches still running are finished first, so that quick taps start from the resting
        // scale and do not build on a half-swung one.
        Tweens.Kill(_lock, complete: true);
        Tweens.Kill(_progress, complete: true);
        _lock.PunchScale(new(0.3f), 0.4f, swings: 3).Unscaled();
        _progress.PunchScale(new(0.1f), 0.4f, swings: 3).Unscaled();
    }

    public void DestroyRewardViews() => _rewardsHolderView.ClearAndDestroyRewards();

    private void ShowState(ContentBlockViewData block, ContentBlockState state)
    {
        // Locked and ComingSoon share the pale look, but only Locked gets the padlock and the bar
        // with the unlock level.
        var isClosed = state is ContentBlockState.Locked or ContentBlockState.ComingSoon;
        _card.Mould = state is ContentBlockState.Current or ContentBlockState.Pitwarden ? Now : isClosed ? Moulds.PaleCard : Moulds.Card;
        _contentSticker.Alpha = isClosed ? 0.5f : 1;
        (_done.Active, _lock.Active) = (state == ContentBlockState.Unlocked, state == ContentBlockState.Locked);
        _progress.Active = state is ContentBlockState.Current or ContentBlockState.Locked;
        _claimButton.Active = state == ContentBlockState.Claimable && block.Rewards != null;
        // Reads the two flags set just above, so it has to follow them. A claimable block without
        // rewards gets neither the button nor the holder.
        CollectHolder.Active = block.Rewards != null && (_progress.Active || _claimButton.Active);

        // The reward stands at the bar's end.
        (_progress.Offset, _progress.Size) = CollectHolder.Active ? (new Vector2(-66, 60), new Vector2(256, 72)) : (new(0, 60), new(360, 72));
        _progress.Label.Inset = new(20, 20, 0, 2);
        var isCurrent = state == ContentBlockState.Current;
        // In the Current state, progress 3 of 12 fills the bar to 0.25 and reads 3/12; the cast
        // keeps the fraction from being cut to 0. Otherwise the bar is empty and names the level
        // counted from one: UnlockLevel 19 gives 20.
        _progress.Value = isCurrent ? (float)block.Progress / block.Target : 0;
        _progress.Text = isCurrent ? $"{block.Progress}/{block.Target}" : Text.Of("PACK_UNLOCK", "Level {0}", block.UnlockLevel + 1);
    }

    private async Task PlayCollectableAnimation(ContentBlockViewData block, GenericRewardsData rewards)
    {
        _collecting = block;
        try
        {
            await _collectablesView.PlayCollectAnimation(CollectHolder.WorldCorners.Center, rewards);
        }
        finally
        {
            // Cleared even when the animation throws, or this view would go on showing the block
            // as unlocked and refuse its claim.
            _collecting = null;
        }

        // The list may have shown the block in another row meanwhile, with a button of its own.
        if (!_dataModel.HasStatus(block.Id, ContentBlockState.Claimable))
            return;

        SignalBus.Get<ContentPackRewardClaimedSignal>().Invoke(block.Id);
        SignalBus.Get<ClaimImmediateRewardsSignal>().Invoke(rewards.Rewards, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Collection));
    }
}
