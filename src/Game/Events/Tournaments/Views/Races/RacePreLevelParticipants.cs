using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Events.Tournaments.Views.Races;

/// <summary>The banner of a race before a level: the invitation, or who takes part.</summary>
public sealed class RacePreLevelParticipants : Component, ILeaderboardView
{
    private const float MinAnimationDelay = 0.1f;
    private const float MaxAnimationDelay = 0.7f;
    private const float AfterStartPressedDelay = 1;

    private readonly Row _participants = new(6, "Participants") { Scale = new(0.9f) };
    private readonly Row _invitation = new(20, "Invitation");
    private readonly LocalizedText _description = TournamentLayout.Words("Description", "RACE_BANNER");
    private readonly RewardsHolderView _activationRewards = RewardHolders.Row(110);
    private readonly Picture _mascot = new(null, "Mascot") { Size = new(170), KeepShape = true };
    private readonly SmallButton _join;
    private readonly Subscriptions _subscriptions = new();
    private Container _container = null!;
    private IPlayerUIPublicInfoService _playerInfo = null!;
    private ITournamentPreLevelProvider _provider = null!;
    private TournamentLeaderboardViewData _data = null!;

    public RacePreLevelParticipants() => _join = new(Text.Of("TOURNAMENT_JOIN_BUTTON"), OnJoinClicked) { Name = "Join", Size = new(220, 116) };

    private bool IsEnrolled => _data.UserCurrentStatus is LeaderboardUserStatus.Started or LeaderboardUserStatus.Completed;

    [Inject]
    public void Inject(Container container, IPlayerUIPublicInfoService playerInfo, ITournamentPreLevelProvider provider) =>
        (_container, _playerInfo, _provider) = (container, playerInfo, provider);

    public void HandleLeaderboardEntries(TournamentLeaderboardViewData viewData)
    {
        if (viewData.TournamentViewData?.Entries is not { } entries)
            return;
        _data = viewData;
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<TournamentForceJoinedSignal>(), viewData.ViewData.Id, _ => OnNewParticipants());
        _activationRewards.SetRewards(viewData.ActivationRewards);
        _description.Fill(viewData.FixedDurationMinutes);
        _invitation.Active = !IsEnrolled && viewData is { PreLevelStartToggle: true, ForceJoinToggle: false };
        _participants.Active = !_invitation.Active;
        CreateParticipants(entries);
    }

    public void OnJoinClicked()
    {
        if (IsEnrolled || !_join.Interactable)
            return;
        _join.Interactable = false;
        SignalBus.Get<TournamentPopupSentEnroll>().Invoke(_data.ViewData.Id, TournamentLiveOpConst.PreLevelJoinClicked);
        TournamentAnalyticTriggerType.PreLevelBannerClicked.Raise(_data.ViewData.Id, TournamentLiveOpConst.PreLevelJoin);
        _mascot.PunchScale(new(0.3f), AfterStartPressedDelay, 6).Unscaled();
        TournamentLayout.Play(ShowWhoTakesPart());
    }

    protected override void OnDestroy() => _subscriptions.Clear();

    private async Task ShowWhoTakesPart()
    {
        await Wait.Seconds(AfterStartPressedDelay, DestroyToken);
        (_invitation.Active, _participants.Active, Owner.Active) = (false, true, _data.PreLevelLeaderboardToggle);
    }

    // The best stands on the right; before anybody has scored, the player begins from behind.
    private void CreateParticipants(LeaderboardEntryData entries)
    {
        foreach (var shown in _participants.Children.ToList())
            shown.DestroyNow();
        var rows = _data.CreateLeaderboardEntryModels(entries, _playerInfo);
        if (_data.EventSubType != TournamentLiveOpConst.RushRace && rows.TrueForAll(row => row.accumulationPoints < 1) && rows.Find(row => row.isPlayer) is { } player)
        {
            var (last, former) = (entries.GetLeaderboardSize(), player.rank);
            var other = rows.Find(row => !row.isPlayer && row.rank == last);
            rows = rows.ConvertAll(row => row == player ? row with { rank = last } : row == other ? row with { rank = former } : row);
        }

        foreach (var row in rows.OrderByDescending(row => row.rank))
        {
            var participant = new ParticipantEntryView(row) { Name = row.isPlayer ? "Self" : "Other" };
            _container.InjectTree(participant);
            _participants.Add(participant);
        }

        // Nobody moves when the others arrive.
        for (var free = rows.Count; free < entries.GetLeaderboardSize(); free++)
            _participants.Add(new Slot("Free place") { MinSize = ((Element)_participants.Children[0]).MinSize });
    }

    private void OnNewParticipants()
    {
        if (!_data.ShouldUpdateLeaderboardWhileOpen || _provider.GetEventById(_data.ViewData.Id) is not { } race)
            return;
        var fresh = race.TournamentViewDataController.CreateLeaderboardPopupViewData(TournamentPreLevelProvider.Source);
        if (fresh.UserCurrentStatus != LeaderboardUserStatus.Started)
            return;

        HandleLeaderboardEntries(fresh);
        var delay = 0f;
        foreach (var other in _participants.Children.Where(participant => participant.Name == "Other"))
        {
            other.Scale = Vector3.Zero;
            other.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(delay += float.Lerp(MinAnimationDelay, MaxAnimationDelay, Dice.Apart.NextSingle())).Unscaled();
        }
    }

    [Template(TournamentLayout.Folder + "RaceBanner")]
    private static SceneObject Build()
    {
        var view = new RacePreLevelParticipants { _description = { Size = new(320, 0), Style = Lettering.Plain(40) } };
        view._invitation.Content = [view._mascot, view._description, view._activationRewards.Element, view._join];
        return new Plate(Moulds.PaleCard, "Race banner") { Size = new(930, 280), MinSize = new(930, 280), Content = [view._invitation, view._participants, view, new TournamentTexts()] };
    }
}
