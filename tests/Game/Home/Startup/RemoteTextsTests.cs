using Oravine.Game.Base.Localization;

namespace Oravine.Game.Tests.Home.Startup;

/// <summary>Texts from the backend's language file.</summary>
public sealed class RemoteTextsTests : IDisposable
{
    private const string File = "/loc/en.json";

    private readonly TestGame _game = new() { Level = 12 };

    private static string Shown => $"{Text.Of("TRY_AGAIN")}";

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_shipped_file_is_fetched_from_the_backend()
    {
        _game.Start().SendReports();

        Assert.Contains(_game.Network.Requests, request => request.Address.AbsolutePath == File);
        Assert.Empty(_game.Events("localization_loading_failed"));
    }

    [Theory]
    [InlineData("""{ "TRY_AGAIN": "Twi""", 200, 1)]
    [InlineData("""{ "TRY_AGAIN": ["Twice"] }""", 200, 1)]
    [InlineData("", 404, 1)]
    [InlineData("null", 200, 0)]
    public void A_changed_text_shows_and_stays_when_the_next_file_is_broken(string broken, int code, int reports)
    {
        _game.Internet.Answer(File, """{ "TRY_AGAIN": "Once more" }""");
        _game.Start();
        Assert.Equal("Once more", Shown);

        _game.Internet.Answer(File, broken, code);
        _game.AllowErrors("Can't deserialize localization response");
        _game.Restart();
        _game.SendReports();

        Assert.Equal("Once more", Shown);
        Assert.Equal(Enumerable.Repeat("en.json", reports), _game.Events("localization_loading_failed").Select(report => (string?)report["source"]));
    }

    [Fact]
    public void A_language_brings_its_own_file_and_one_without_keeps_the_last_texts()
    {
        Platform.Language = "de-DE";
        _game.Backend.Configure("""{ "RemoteLocalizationConfigDataModel": { "LanguagesData": { "de": { "Url": "loc/de.json" } } } }""");
        _game.Internet.Answer("/loc/de.json", """{ "TRY_AGAIN": "Noch einmal {0}", "NO_INTERNET_TITLE": "" }""");
        _game.Start();

        LocalizationUtil.ChangeLanguageCode("it");
        var label = new TMPLocalization("NO_INTERNET_TITLE", "As authored");
        Assert.Equal("As authored", label.Shown);
        label.SetLocalization("TRY_AGAIN", null, 5);
        Assert.Equal("Noch einmal 5", label.Shown);
    }
}
