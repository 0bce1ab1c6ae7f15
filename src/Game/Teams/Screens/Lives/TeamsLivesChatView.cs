using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Chat;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Lives;

/// <summary>The two buttons at the foot of the chat that ask the team for lives and for a card, and the helping of others.</summary>
public sealed partial class TeamsLivesChatView : Component
{
    private const string Source = "teams_chat";

    // Where the coins for a help will rise, and the chat session in which it was given.
    private readonly Dictionary<string, (Vector3 Place, int Generation)> _helpOrigins = [];
    private readonly Queue<(Vector3 Place, int Generation, int Coins)> _helpRewards = [];
    private readonly CollectablesView _helpRewardCollectables = RewardHolders.Collectables(120);
    private readonly TeamsFooterButton _requestLives;
    private ITeamsLivesService? _lives;
    private Action<TeamsFloatingMessage> _showStatus = null!;
    private Action _renderStream = null!;
    private Func<int> _sessionGeneration = null!;
    private CancellationTokenSource? _lifetime;
    private bool _playingHelpReward;

    public TeamsLivesChatView()
    {
        _requestLives = new("Request lives", "icons/heart", Tone.Orange, RequestLives) { Spends = true };
        _requestCard = new("Request card", "chat/cards", Tone.Blue, OnRequestCardClicked) { Active = false };
        Buttons = [_requestLives, _requestCard];
    }

    /// <summary>The buttons tell how things stand now, and one may have come or gone.</summary>
    public event Action? Refreshed;

    public IReadOnlyList<TeamsFooterButton> Buttons { get; }

    /// <summary>From where coins rise over the chat.</summary>
    public Element HelpRewards => (Element)_helpRewardCollectables.Owner;

    /// <param name="renderStream">Shows the team's requests anew.</param>
    /// <param name="sessionGeneration">Tells one chat from another: what belongs to an earlier one is dropped.</param>
    public void Initialize(ITeamsLivesService lives, Action<TeamsFloatingMessage> showStatus, Action renderStream, Func<int> sessionGeneration)
    {
        if (_lives != null)
            return;
        (_lives, _showStatus, _renderStream, _sessionGeneration) = (lives, showStatus, renderStream, sessionGeneration);
        if (IsLive)
            Start();
    }

    public void RefreshFooter()
    {
        if (_lives == null)
            return;
        var cooldown = _lives.CooldownSeconds;
        _requestLives.Active = _lives.IsEnabled;
        _requestLives.Show(
            TeamsText.Get("Request Lives"),
            isReady: _lives.IsRequestPending || (_lives.IsAvailable && cooldown == 0 && _lives.BankFullMax == null),
            _lives.IsRequestPending,
            _lives.IsAvailable && !_lives.IsRequestPending ? cooldown : 0);
        Refreshed?.Invoke();
    }

    /// <summary>Fills the row of a request.</summary>
    public void ShowRequest(TeamsLivesRequestRowView row, TeamLivesRequest request, UserInfo? user)
    {
        var isLoading = _lives!.IsHelpPending(request.Id);
        var isAvailable = !isLoading && _lives.IsAvailable && TeamsLivesRequestRules.GetHelpState(request, _lives.Now) == TeamsLivesHelpState.Available;
        row.Show(
            request.Own ? TeamsText.Get("You") : TeamsResponseParser.DisplayName(request.SenderName),
            Text.Of("TEAMS_ASKS_FOR_LIVES").ToString(),
            badge: null,
            primaryAction: request.Own ? null : () => Help(request.Id, row),
            secondaryAction: null,
            actionsAvailable: isAvailable,
            disabledPrimaryAction: request is { Own: false, Helped: true, IsPending: false } ? () => _showStatus(new(TeamsFloatingTextId.LivesAlreadyHelped)) : null);
        row.ShowAvatar(user, request.Own);
        row.ShowProgress(request.Count, request.Capacity);
    }

    protected override void OnEnable()
    {
        Start();
        StartCards();
    }

    protected override void OnDisable()
    {
        StopCards();
        _lifetime = _lifetime.CancelAndDispose();
        _helpOrigins.Clear();
        _helpRewards.Clear();
    }

    private void Start()
    {
        if (_lives == null || _lifetime != null)
            return;
        _lifetime = new();
        Subscriptions.Until(_lifetime.Token)
            .On(add => _lives.Changed += add, remove => _lives.Changed -= remove, Render)
            .On<TeamHelpReward>(add => _lives.HelpRewardApplied += add, remove => _lives.HelpRewardApplied -= remove, OnHelpRewardApplied);
        Tick(_lifetime.Token).Forget(TeamsService.LogTag);
    }

    // Once a second times go on, and requests that are over leave the chat.
    private async Task Tick(CancellationToken token)
    {
        while (true)
        {
            Render();
            await Wait.Seconds(1, token);
        }
    }

    private void Render()
    {
        RefreshFooter();
        _renderStream();
    }

    private void RequestLives()
    {
        if (_lifetime == null || _lives!.IsRequestPending)
            return;
        if (_lives.BankFullMax is { } most)
            _showStatus(new(TeamsFloatingTextId.LivesBankFull, most));
        else
            Update(null, _lifetime.Token).Forget(TeamsService.LogTag);
    }

    private void Help(string requestId, TeamsLivesRequestRowView row)
    {
        if (_lifetime == null || _lives!.IsHelpPending(requestId))
            return;

        // The last help takes the row away at once.
        _helpOrigins[requestId] = (row.HelpRewardAnchor.WorldPosition, _sessionGeneration());
        Update(requestId, _lifetime.Token).Forget(TeamsService.LogTag);
    }

    /// <param name="helpedId">The request to help; none to ask for lives.</param>
    private async Task Update(string? helpedId, CancellationToken token)
    {
        var generation = _sessionGeneration();
        try
        {
            var result = await (helpedId == null ? _lives!.RequestAsync(token, Source) : _lives!.HelpAsync(helpedId, token, Source));
            if (token.IsCancellationRequested || generation != _sessionGeneration())
                return;
            if (!result.Success)
            {
                _showStatus(helpedId == null && _lives.BankFullMax is { } most
                    ? new(TeamsFloatingTextId.LivesBankFull, most)
                    : new TeamsFloatingMessages().LivesError(result.Error, result.ErrorMessage));
            }

            Render();
        }
        catch (Exception e) when (e is not OperationCanceledException && !token.IsCancellationRequested && generation == _sessionGeneration())
        {
            Log.Exception(e, TeamsService.LogTag);
            _showStatus(new(TeamsFloatingTextId.LivesUpdateFailed));
        }
    }

    private void OnHelpRewardApplied(TeamHelpReward reward)
    {
        if (reward.RequestId == null || !_helpOrigins.Remove(reward.RequestId, out var origin) || origin.Generation != _sessionGeneration())
            return;
        _helpRewards.Enqueue((origin.Place, origin.Generation, reward.Coins));
        if (!_playingHelpReward)
            PlayHelpRewards().Forget(TeamsService.LogTag);
    }

    /// <summary>Only shows them: the coins were paid already.</summary>
    private async Task PlayHelpRewards()
    {
        _playingHelpReward = true;
        try
        {
            while (_lifetime != null && _helpRewards.TryDequeue(out var reward))
            {
                if (reward.Generation == _sessionGeneration())
                    await _helpRewardCollectables.PlayCollectAnimation(reward.Place, new([new GenericRewardData(RewardTypes.Basic, "coin", 0, (int)GiftType.Coin, reward.Coins)]), _lifetime.Token);
            }
        }
        finally
        {
            _playingHelpReward = false;
        }
    }
}
