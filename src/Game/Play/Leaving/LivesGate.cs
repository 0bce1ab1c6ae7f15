using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Play.Leaving;

/// <summary>A level begins only for who has a life to lose.</summary>
internal static class LivesGate
{
    /// <summary>Goes on at once, or when the player has got lives in the pop-up that offers them.</summary>
    public static void Pass(string source, Action goOn)
    {
        if (IsOpen(source, goOn))
            goOn();
    }

    /// <summary>Offers lives to who has none.</summary>
    public static bool IsOpen(string source, Action? onLivesGained)
    {
        LifeSystemData.ClaimPassedTime();
        if (LifeSystemData.CanUseLives())
            return true;

        // What waits for the lives is still the answer to this click.
        if (Button.Answering is { } button && onLivesGained is { } goOn)
            onLivesGained = () => button.Answer(goOn);
        new ShowNoLivesLeftPopupCommand(true, onLivesGained, allowBulkUse: source == "retry", source).Execute();
        return false;
    }
}
