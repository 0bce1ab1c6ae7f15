/*
 * Starts the game and opens one popup over it, with welcome-back gifts or with privacy
 * preferences.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Consent.Privacy;
using Oravine.Game.Home.Lobby.WelcomeBack;

namespace Oravine.Tools.Gallery;

/// <summary>What players see who come back, or look after their privacy.</summary>
internal static class ConsentScenes
{
    [PlayedScene("consent/welcome-back")]
    private static void WelcomeBack(TestGame game)
    {
        GiftData[] gifts = [new(300, 0, GiftType.Coin), new(3600, 0, GiftType.LimitlessLife), new(2, 0, GiftType.Life)];
        // The popup wants a callback beside its gifts; an empty one means that nothing follows
        // from it here.
        game.Start().Screens.OpenScreen(WelcomeBackPopUp.Name, new WelcomeBackPopUpArguments(() => { }, gifts));
    }

    [PlayedScene("consent/privacy")]
    private static void Privacy(TestGame game) => game.Start().Screens.OpenScreen(PrivacyPreferencesPopUp.Name);
}
