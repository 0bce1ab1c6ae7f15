using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>The search for competitors: it waits for the backend, counts who is there, and leads on to the path.</summary>
public sealed class CrocCompetitorsView : Component
{
    private const int Others = 5;
    private const int DotsASecond = 3;
    private const float LoadingTimeout = 6;
    private const float ParticipantsTweenDuration = 1;

    private readonly LocalizedText _findingPlayersText;
    private readonly CrocGrandPrizeView _grandPrizeView;
    private readonly Row _participants = new(8, "Competitors");
    private readonly Pill _participantsText = new("icons/friends", "") { Name = "Found" };
    private readonly BigButton _continue;
    private readonly ProfileAvatarView _selfParticipant;
    private readonly ProfileAvatarView[] _othersParticipants = new ProfileAvatarView[Others];
    private IPlayerIconService _icons = null!;
    private ILogger _logger = null!;
    private string _eventId = "";
    private Action? _onCloseAction;
    private Tween? _dots;

    /// <param name="findingPlayersText">Says how the search goes.</param>
    /// <param name="grandPrizeView">Shows what those who are found play for.</param>
    public CrocCompetitorsView(LocalizedText findingPlayersText, CrocGrandPrizeView grandPrizeView)
    {
        (_findingPlayersText, _grandPrizeView) = (findingPlayersText, grandPrizeView);
        _continue = new(Text.Of("TOURNAMENT_CONTINUE"), Close) { Name = "Continue", Active = false };
        _participants.Add(ProfileAvatarView.Make(132, out _selfParticipant));
        for (var i = 0; i < Others; i++)
            _participants.Add(ProfileAvatarView.Make(132, out _othersParticipants[i]));
        Element = new Column(52, "Search") { Active = false, Content = [_participants, _participantsText, _continue, this] };
    }

    public Element Element { get; }

    [Inject]
    public void Inject(IPlayerIconService icons, ILogger logger) => (_icons, _logger) = (icons, logger);

    public void Initialize(string eventId, int leaderboardSize, Action onCloseAction)
    {
        (_eventId, _onCloseAction, Element.Active, _participantsText.Text) = (eventId, onCloseAction, true, $"1/{leaderboardSize}");
        TournamentAnalyticTriggerType.CompetitorsPopupAppeared.Raise(eventId, TournamentLiveOpConst.IntroPopup);
        _selfParticipant.ShowOwn();
        foreach (var other in _participants.Children.Skip(1))
            other.Scale = Vector3.Zero;
        _dots = Tween.To(0, (int)LoadingTimeout * DotsASecond, LoadingTimeout, beat => ShowDots(beat % 3 + 1)).Ease(Ease.Linear).OnComplete(() => ShowDots(0)).Of(Element);
    }

    public void UpdateCompetitors(string? currentHashUserId, LeaderboardStateData leaderboardState, TournamentRoundConfigData roundConfigData)
    {
        _dots?.Kill();
        var users = leaderboardState.UsersStates!;
        (_findingPlayersText.Text, _continue.Active) = (Text.Of("CROC_FOUND"), true);
        Tween.To(1, users.Count, ParticipantsTweenDuration, count => _participantsText.Text = $"{count}/{users.Count}").Of(Element);
        if (roundConfigData.RoundRewards is not [{ Rewards.Rewards: [var grandPrize, ..] }, ..])
        {
            _logger.Error("Rewards for croc event cannot be null", TournamentLiveOpConst.Tournament);
            return;
        }

        _grandPrizeView.ShowPrize(grandPrize.Amount);
        foreach (var (index, other) in users.Where(user => user.LeaderboardUserId != currentHashUserId).Take(Others).Index())
        {
            _othersParticipants[index].Show(_icons, LeaderboardUserProfile.Of(other));
            _participants.Children[index + 1].ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(index * 0.15f);
        }
    }

    public void Close()
    {
        // The button still takes taps while the pop-up goes out.
        if (_onCloseAction is not { } onClose)
            return;
        _onCloseAction = null;
        onClose();
        TournamentAnalyticTriggerType.CompetitorsPopupClosed.Raise(_eventId, "TapToContinue");
        SignalBus.Get<TournamentShowLeaderboardSignal>().Invoke(_eventId, new(LiveOpConst.Competitors));
    }

    private void ShowDots(int count) => _findingPlayersText.Text = Text.Of("CROC_FINDING", "{0}", new string('.', count));
}
