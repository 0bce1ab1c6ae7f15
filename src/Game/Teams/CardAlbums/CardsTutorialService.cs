using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Remembers what the player has been told of albums.</summary>
public interface ICardsTutorialService
{
    bool IsFtueShown(string featureName);

    void SetFtueShown(string featureName, bool value);

    bool IsFeatureUnlockPopupShown(string featureName);
}

public sealed class CardsTutorialService(TutorialsDataModel tutorials) : ICardsTutorialService
{
    private const string UnlockPopupKey = "unlock_popup_shown";

    public bool IsFtueShown(string featureName) => tutorials.IsSeenFtue(featureName);

    public void SetFtueShown(string featureName, bool value) => tutorials.SetFtueState(featureName, value);

    public bool IsFeatureUnlockPopupShown(string featureName) => tutorials.GetMetaData(featureName, UnlockPopupKey, false);
}
