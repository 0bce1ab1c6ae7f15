namespace Oravine.Game.Play.Winning;

/// <summary>What the parts of a win screen ask of the screen that they are on.</summary>
public interface IWinScreen
{
    /// <summary>A chest is about to cover the screen.</summary>
    void FadeOutScreen();

    /// <summary>The video for more coins was watched to its end.</summary>
    void OnClaimButtonDown();
}
