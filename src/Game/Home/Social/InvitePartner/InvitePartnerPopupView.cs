using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Promotions.Offers;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Home.Social.Friends;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <summary>Shows the partners with their levels and what each level earns, and invites more of them.</summary>
public sealed class InvitePartnerPopupView : GroupPromotionPopupView<PartnerView>
{
    public const string TitlesPoolIdFormat = "TitlePool_{0}";

    // An event may have no end.
    private static readonly TimeSpan LongestShownTime = TimeSpan.FromDays(365);

    private readonly List<LevelTitleView> _levelTitles = [];
    private InvitePartnerDataModel _invitePartnerDataModel = null!;

    public required PoolTemplate<LevelTitleView>? LevelTitlePrefab { get; init; }

    public required SceneObject? LevelTitleContainer { get; init; }

    private string TitlesPoolId => string.Format(TitlesPoolIdFormat, Data.Id);

    [Inject]
    public void Inject(InvitePartnerDataModel invitePartnerDataModel) => _invitePartnerDataModel = invitePartnerDataModel;

    public void OnInviteFriendsClicked() => InviteFriends("invite_friends");

    protected override void OnPopupOpen()
    {
        base.OnPopupOpen();
        Timer?.Owner.Active = Data.TimeLeft.Value < LongestShownTime;
        foreach (var group in (Data.OffersGroups ?? []).Where(group => group.Type != InvitePartnerConstants.FuturePartnerType))
            MarkAsSeen(group);
        SignalBus.Get<InvitePartnerSeenGroupChangedSignal>().Invoke();
        SignalBus.Get<InvitePartnerPopUpOpenedSignal>().Invoke();
    }

    protected override void SubscribeToSignals(Subscriptions subscriptions)
    {
        base.SubscribeToSignals(subscriptions);
        subscriptions.On(SignalBus.Get<PromotionInviteFriendsSignal>(), InviteFriends);
    }

    protected override bool InitializeOffers()
    {
        InitializeTitles();
        return base.InitializeOffers();
    }

    protected override void HandleEventCompleted(bool isEventCompleted)
    {
        base.HandleEventCompleted(isEventCompleted);
        if (!isEventCompleted || _invitePartnerDataModel.IsEventCompletedSend)
            return;
        SignalBus.Get<PromotionEventCompletedSignal>().Invoke(Data);
        _invitePartnerDataModel.IsEventCompletedSend = true;
    }

    protected override void OnDestroy()
    {
        SignalBus.Get<InvitePartnerPopUpClosedSignal>().Invoke();
        base.OnDestroy();
        if (_levelTitles.Count == 0)
            return;
        _levelTitles.ForEach(title => title.Owner.Destroy());
        PoolService.Remove(TitlesPoolId);
    }

    private void MarkAsSeen(OffersGroup group)
    {
        if (!_invitePartnerDataModel.IsPartnerSeen(group.ID))
        {
            SignalBus.Get<PartnerAddedToPartnerListSignal>().Invoke(Data, group.ID ?? "");
            _invitePartnerDataModel.AddSeenPartnerId(group.ID);
        }

        if (group.Type == PromotionGroupsManagement.RemovedGroup && !_invitePartnerDataModel.IsRemovedPartnerSeen(group.ID))
        {
            SignalBus.Get<PartnerRemovedSignal>().Invoke(Data);
            _invitePartnerDataModel.AddRemovedPartnerId(group.ID);
        }
    }

    private void InitializeTitles()
    {
        if (LevelTitlePrefab is not { } template || LevelTitleContainer is not { } container)
            throw new InvalidOperationException("LevelTitlePrefab or LevelTitleContainer is not assigned.");

        var pool = PoolService.Register<LevelTitleView>(new() { Id = TitlesPoolId, ActivateOnGet = true, PoolIsWarmOnStart = true, PoolElements = [new() { Template = template }] });
        foreach (var level in Data.GroupsTargetProgress)
        {
            var title = pool.Get(template.Name)!;
            container.Add(title.Owner);
            title.Owner.Scale = Vector3.One;
            title.Initialize(level);
            _levelTitles.Add(title);
        }
    }

    private void InviteFriends(string button)
    {
        SignalBus.Get<PromotionButtonClickedSignal>().Invoke(Data, button);
        SignalBus.Get<OpenInviteFriendsDialogSignal>().Invoke("Invite Partner");
    }
}

/// <summary>Names one of the levels that partners are to reach.</summary>
public sealed class LevelTitleView(LocalizedText levelTitleText) : Component
{
    public void Initialize(int level) => levelTitleText.SetLocalization("PARTNER_LEVEL", "Level {0}", level);
}
