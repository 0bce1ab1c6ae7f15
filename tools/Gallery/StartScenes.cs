using Oravine.Game.Home.Consent;

namespace Oravine.Tools.Gallery;

/// <summary>What players see on the way into the game.</summary>
internal static class StartScenes
{
    [PlayedScene("start/loading")]
    private static void Loading(TestGame game)
    {
        game.Network.Loses = message => message.Contains("getStates");
        game.BeginStart();
        game.Run(3);
    }

    [PlayedScene("start/terms")]
    private static void Terms(TestGame game)
    {
        game.AsksForTerms = true;
        game.BeginStart();
        game.RunUntil(() => game.IsVisible("LEGAL_ACCEPT"));
    }

    [PlayedScene("start/terms-point-by-point")]
    private static void PointByPoint(TestGame game)
    {
        game.Internet.Answer("/client/config", """{ "country": "KR" }""");
        Terms(game);
    }

    [PlayedScene("start/privacy-changed")]
    private static void PrivacyChanged(TestGame game) => Raise(game, "pp_version");

    [PlayedScene("start/terms-changed")]
    private static void TermsChanged(TestGame game) => Raise(game, "toc_version");

    [PlayedScene("start/age-check")]
    private static void AgeCheck(TestGame game)
    {
        game.Toggles["age_gate_brazil_enabled"] = true;
        game.Defaults["age_gate_country_list"] = "US";
        game.BeginStart();
        game.RunUntil(() => game.IsVisible("AGE_CHECK_BUTTON"));
    }

    [PlayedScene("lobby/background-from-bundle")]
    private static void BackgroundFromBundle(TestGame game)
    {
        game.Toggles["vi_lobby_background"] = true;
        game.Start();
    }

    private static void Raise(TestGame game, string version)
    {
        game.Prepare = () => TermsAndConditionsData.SaveData(new TermsAndConditionsDataModel { thereWasToSAccepted = true });
        game.Backend.Edit("client-config", config => config[version] = 3);
        Terms(game);
    }
}
