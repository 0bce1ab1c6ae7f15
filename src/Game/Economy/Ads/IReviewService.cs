namespace Oravine.Game.Economy.Ads;

/// <summary>Decides when the player is asked to rate the game, and takes the answer.</summary>
public interface IReviewService
{
    void OnYesButtonClicked(int rating);

    void OnNoButtonClicked(int rating);
}
