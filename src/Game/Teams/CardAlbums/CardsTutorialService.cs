using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Remembers what the player has been told of albums.</summary>
public interface ICardsTutorialService
{
    bool IsFeatureUnlockPopupShown(string featureName);
}

public sealed class CardsTutorialService(TutorialsDataModel tutorials) : ICardsTutorialService
{
    private const string UnlockPopupKey = "unlock_popup_shown";

    public bool IsFeatureUnlockPopupShown(string featureName) => tutorials.GetMetaData(featureName, UnlockPopupKey, false);
}
