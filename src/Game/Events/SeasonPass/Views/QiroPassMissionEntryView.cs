using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.SeasonPass.Path;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>
/// One mission of the path: its number on the line, with a free reward on the left and a paid one on the right. A claim is
/// marked in the row's data and granted by the pop-up before anything flies.
/// </summary>
public sealed class QiroPassMissionEntryView : Element
{
    private const float TileOffset = 302;
    private const float BorderSeconds = 0.25f;

    private static readonly Mould Reached = new(Tone.Yellow) { Radius = 34, Lip = 12, Light = 4, Drop = 4, Blur = 6 };
    private static readonly Mould Ahead = new(Tone.Calm) { Radius = 34, Lip = 12, Light = 4, Drop = 4, Blur = 6 };
    private static readonly Mould GoldLine = new(Tone.Yellow.Light, Tone.Yellow.Lip) { Drop = 4, DropColor = Palette.Deep.WithAlpha(0.14f) };

    private readonly Label _missionIndexText = new(name: "Number") { Inset = new(6, 6, 0, 12) };
    private readonly Plate _number;
    private readonly Element _border;
    private readonly Picture[] _links;
    private readonly QiroPassRewardSide _free;
    private readonly QiroPassRewardSide _paid;
    private Subscriptions? _subscriptions;
    private QiroPassMissionItemData _data = null!;
    private CancellationToken _popupCloseToken;
    private IUIContainerService _uiContainer = null!;
    private ILogger _logger = null!;

    /// <param name="isStart">The path's first row, which shows the perks.</param>
    public QiroPassMissionEntryView(bool isStart) : base("Mission")
    {
        (AnchorMin, AnchorMax, Size) = (Side.TopLeft, Side.TopRight, new(0, 232));
        (_free, _paid) = (new(QiroPassRewardType.Free, isStart), new(QiroPassRewardType.Paid, isStart));
        (_free.Offset, _paid.Offset) = (new(-TileOffset, 0), new(TileOffset, 0));
        _links = [MakeLink(-82), MakeLink(82)];
        _number = new(Ahead, "Number plate") { Size = new(112), Content = [isStart ? new Picture("icons/star") { Size = new(84), Offset = new(0, 6) } : _missionIndexText] };
        _border = MakeBorder();
        Content = [.. _links, _number, _free, _paid, _border];
        if (isStart)
        {
            _free.ClaimButton!.Add(new TutorialObject(QiroPassLessons.FreeReward, _free.ClaimButton));
            _paid.Add(new TutorialObject(QiroPassLessons.PaidReward));
        }

        _free.Clicked += OnClaimMissionFreeRewardButton;
        _free.ClaimPressed += () => Claim(_free).Forget(QiroPassLiveOpConst.Tag);
        _paid.Clicked += OnClaimMissionPaidRewardButton;
        _paid.ClaimPressed += () => Claim(_paid).Forget(QiroPassLiveOpConst.Tag);
    }

    private int Index => _data.Mission.MissionIndex;

    /// <summary>The golden border of the part that the player has made, as a strip over the whole width.</summary>
    internal static Element MakeBorder() => new Slot("Border")
    {
        AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Size = new(0, 12), Active = false,
        Content = [new Plate(GoldLine, "Golden line") { Inset = default }, Marks.Sparkle(0, 0, 92)],
    };

    [Inject]
    public void Inject(IUIContainerService uiContainer, ILogger logger) => (_uiContainer, _logger) = (uiContainer, logger);

    public void SetData(QiroPassMissionItemData item, CancellationToken popupCloseToken)
    {
        (_data, _popupCloseToken) = (item, popupCloseToken);
        _subscriptions ??= Subscriptions.Of(_free.Tooltip)
            .On(SignalBus.Get<QiroPassClaimRewardAppearedSignal>(), OnClaimRewardButtonAppeared)
            .On(SignalBus.Get<QiroPassOfferRewardsClaimedSignal>(), item.EventId, UpdateTooltipText);
        (_missionIndexText.Text, Name) = ($"{Index}", $"Mission {Index}");
        SetTooltipText();
        (_free.Rewards, _paid.Rewards) = (NotEmpty(item.Mission.FreeRewards), NotEmpty(item.Mission.PaidRewards));
        _free.HolderView.SetRewards(_free.Rewards);
        if (_paid.HolderView is QiroPassRewardsHolderView start)
            start.SetRewards(_paid.Rewards, item.PerkAssets, default);
        else
            _paid.HolderView.SetRewards(_paid.Rewards);
        _free.Active = _free.Rewards != null;
        _paid.Active = _links[1].Active = _paid.Rewards != null || Index == 0;
        _free.Tooltip.UpdateReward(_free.Rewards);
        _paid.Tooltip.UpdateReward(_paid.Rewards);
    }

    public void UpdateMissionView()
    {
        var (isAhead, isCurrent) = (Index > _data.CurrentMission, Index == _data.CurrentMission && Index != _data.LastNonVaultMissionIndex);
        _free.State = isAhead ? RewardState.Locked : _data.FreeRewardClaimed ? RewardState.Claimed : RewardState.Claimable;
        _paid.State = _data.PremiumPassPurchased ? PaidState : RewardState.Locked;
        ShowNumber(isAhead);
        Tweens.Kill(_border);
        (_border.Active, _border.Alpha, _border.Scale) = (isCurrent, 1, Vector3.One);
        _free.Tooltip.ForceCloseToolTip();
        _paid.Tooltip.ForceCloseToolTip();
    }

    /// <summary>Called before the row shows another mission.</summary>
    public void UnloadVisualState()
    {
        _free.HolderView.SetRewards(null);
        if (_paid.HolderView is not QiroPassRewardsHolderView)
            _paid.HolderView.SetRewards(null);
    }

    public Task UnlockMissionBorder() => _border.Active ? _border.FadeTo(0, BorderSeconds).Finished() : Task.CompletedTask;

    public Task LockMissionBorder()
    {
        (_border.Active, _border.Alpha) = (true, 0);
        return _border.FadeTo(1, BorderSeconds).Finished();
    }

    public Task UnlockMissionIndexScenario()
    {
        ShowNumber(isAhead: false);
        return _number.Jump(0.3f, 0.4f).Finished();
    }

    public Task PlayFreeRewardClaimAppearScenario() => _data.FreeRewardClaimed ? Task.CompletedTask : _free.PlayClaimAppear();

    public Task PlayPaidRewardClaimAppearScenario() => _paid.PlayClaimAppear();

    public Task PlayUnlockPaidPathRewardScenario() => _paid.PlayUnlock(Index == 0 || _data.PaidRewardClaimed ? RewardState.Claimed : RewardState.Shown);

    /// <summary>A press on a reward that only buyers get.</summary>
    public void OnRewardClick()
    {
        if (_data.PremiumPassPurchased || _paid.Rewards?.Rewards.FirstOrDefault()?.Type is RewardTypes.Chest or RewardTypes.Pack && Index != 0)
            return;
        SignalBus.Get<QiroPassShowOfferPopupSignal>().Invoke(_data.EventId, new("reward", _data.ImpressionSource, ItemsList: null, Sku: null));
        CloseAllTooltips();
    }

    private static GenericRewardsData? NotEmpty(GenericRewardsData? rewards) => rewards is { Rewards.Count: > 0 } ? rewards : null;

    private static bool HasPack(GenericRewardsData? rewards) => rewards?.Rewards.Exists(reward =>
        reward is GenericRewardPackData || reward is GenericRewardChestData chest && chest.RewardItems.Exists(item => item is GenericRewardPackData)) == true;

    private static Picture MakeLink(float x) => new(null, "Link") { Offset = new(x, 0), Size = new(68, 14), Color = Color.White.WithAlpha(0.6f) };

    private RewardState PaidState => Index == 0 || _data.PaidRewardClaimed ? RewardState.Claimed : Index > _data.CurrentMission ? RewardState.Shown : RewardState.Claimable;

    private void ShowNumber(bool isAhead)
    {
        _number.Mould = isAhead ? Ahead : Reached;
        _missionIndexText.Style = Lettering.On(isAhead ? Tone.Calm : Tone.Yellow, 58);
        foreach (var link in _links)
            link.Alpha = isAhead ? 0.35f : 1;
    }

    private void SetTooltipText()
    {
        _free.Tooltip.EnableRewardsToolTip(_free.HolderView, enableTooltip: true);
        _paid.Tooltip.EnableRewardsToolTip(_paid.HolderView, _data.PremiumPassPurchased);
        _free.Tooltip.SetTooltipText(IdOf(_free), _data.FreeRewardClaimed);
        _paid.Tooltip.SetTooltipText(IdOf(_paid), Index == 0 ? _data.PremiumPassPurchased : _data.PaidRewardClaimed);
    }

    private void UpdateTooltipText()
    {
        _data.PremiumPassPurchased = true;
        SetTooltipText();
    }

    private string IdOf(QiroPassRewardSide side) => $"{Index}{side.Type}";

    private void OnClaimMissionFreeRewardButton()
    {
        if (Index <= _data.CurrentMission && !_data.FreeRewardClaimed)
            Claim(_free).Forget(QiroPassLiveOpConst.Tag);
        else
            ShowTooltip(_free);
    }

    private void OnClaimMissionPaidRewardButton()
    {
        if (!_data.PremiumPassPurchased)
        {
            OnRewardClick();
            if (Index != 0)
                ShowTooltip(_paid);
        }
        else if (Index != 0 && Index <= _data.CurrentMission && !_data.PaidRewardClaimed)
        {
            Claim(_paid).Forget(QiroPassLiveOpConst.Tag);
        }
        else
        {
            ShowTooltip(_paid);
        }
    }

    private void ShowTooltip(QiroPassRewardSide side)
    {
        // The second half of a double click on its claim button.
        if (side.Claiming == _data)
            return;
        side.Tooltip.ShowRewardsToolTip();
        SignalBus.Get<QiroPassTooltipClosedSignal>().Invoke(IdOf(side), false);
    }

    // No tooltip has this id.
    private void CloseAllTooltips() => SignalBus.Get<QiroPassTooltipClosedSignal>().Invoke($"{_data.CurrentMission}", false);

    private async Task Claim(QiroPassRewardSide side)
    {
        var (item, isFree) = (_data, side.Type == QiroPassRewardType.Free);
        if (isFree ? item.FreeRewardClaimed : item.PaidRewardClaimed)
            return;

        CloseAllTooltips();
        side.Claiming = item;
        var (rewards, hasPack) = (side.Rewards, HasPack(side.Rewards));
        if (hasPack)
            _uiContainer.BlockInput();
        try
        {
            if (isFree)
                item.FreeRewardClaimed = true;
            else
                item.PaidRewardClaimed = true;
            var claim = new QiroPassRewardClaimData(item.Mission.MissionIndex, side.Type);
            SignalBus.Get<QiroPassRewardClaimSignal>().Invoke(item.EventId, claim);
            side.PlayClaim();
            if (rewards != null)
                await side.Collectables.PlayCollectAnimation(side.WorldPosition, rewards, _popupCloseToken);
            SignalBus.Get<QiroPassRewardPlaySignal>().Invoke(item.EventId, claim);

            // The row may show another mission by now.
            if (item == _data)
            {
                side.Tooltip.SetTooltipText(IdOf(side), rewardClaimed: true);
                side.Tooltip.UpdateReward(rewards);
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            _logger.Error($"Error in Claim{side.Type}RewardButton: {e}", QiroPassLiveOpConst.Tag);
        }
        catch (OperationCanceledException)
        {
            // The pop-up was closed. The reward is granted; only its flight is left out.
        }
        finally
        {
            if (side.Claiming == item)
                side.Claiming = null;
            if (hasPack)
                _uiContainer.DontBlockInputSafe();
        }
    }

    // The entrance of the buttons may have left them at another scale.
    private void OnClaimRewardButtonAppeared()
    {
        _free.ClaimButton?.RestScale = Vector3.One;
        _paid.ClaimButton?.RestScale = Vector3.One;
    }
}
