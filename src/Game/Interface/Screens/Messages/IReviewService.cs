namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>Decides when the player is asked to rate the game, and takes the answer.</summary>
public interface IReviewService
{
    /// <summary>A level was won: asks for a rating if it is time for that.</summary>
    void TryShowRateUs();

    void OnYesButtonClicked(int rating);

    void OnNoButtonClicked(int rating);
}
