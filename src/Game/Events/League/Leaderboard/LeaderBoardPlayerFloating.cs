using Oravine.Game.Home.Social.Leaderboards;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>The player's own card, at the edge of the list behind which the own row lies.</summary>
public sealed class LeaderBoardPlayerFloating
{
    private readonly QiroMasterLeaderBoardListAdapter _adapter;
    private readonly FloatingCard _floating;

    public LeaderBoardPlayerFloating(QiroMasterLeaderBoardListAdapter adapter, LeaderboardPlayerCardController controller)
    {
        _adapter = adapter;
        Card = new(controller, isOwn: true) { Name = "Own card", TryScrollToPlayer = adapter.TryScrollToPlayer };
        _floating = new(adapter.List, Card);
    }

    public QiroMasterLeaderBoardPlayerCardView Card { get; }

    /// <summary>A player who is not in the list has a card only where the list could lead to the own row.</summary>
    /// <param name="player">None hides the card.</param>
    public void Initialize(IBaseLeaderBoardParticipantModel? player)
    {
        var index = _adapter.FindPlayerIndex(player);
        _floating.Clear();
        if (player == null || index < 0 && !_adapter.NavigateToLocalPlayer)
            return;
        Card.Initialize(player);
        _floating.Follow(index);
    }
}
