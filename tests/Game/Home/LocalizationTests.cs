/*
 * Checks how the game picks its language and finds, fills and breaks its texts. The tests set
 * static state (the device language, the chosen id, the override for downloaded texts) and then
 * call LocalizationUtil, each under a HeadlessHost of its own.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Tests.Home;

public class LocalizationTests
{
    [Theory]
    [InlineData("pt-BR", 0, "pt", "pt")]
    [InlineData("sv-SE", 0, "en", "sv")]
    [InlineData("ja-JP", 0, "ja", "jp")]
    [InlineData("zh-Hant-HK", 0, "zh-tw", "zh")]
    [InlineData("", 0, "en", "en")]
    [InlineData("pt-BR", 4, "fr", "pt")]
    [InlineData("pt-BR", -1, "ru", "pt")]
    public void The_language_is_the_players_choice_or_the_devices(string device, int choice, string expected, string legal)
    {
        using var host = new HeadlessHost();
        var raised = 0;
        void Count() => raised++;
        SignalBus.Get<LocalizationUpdatedSignal>().Subscribe(Count);
        Platform.Language = device;
        LocalizationUtil.CurrentLocalizationId = choice;

        LocalizationUtil.UpdateLocalizationWithId();

        // Unsubscribed before the asserts, so a failure leaves no listener behind on the signal.
        SignalBus.Get<LocalizationUpdatedSignal>().Unsubscribe(Count);
        Assert.Equal(expected, Localisation.Language);
        Assert.Equal(legal, LocalizationUtil.GetLocalizationCodeForSystemLanguage());
        // Setting the device language and the id must not raise the signal too; only the update
        // does.
        Assert.Equal(1, raised);
    }

    [Fact]
    public void Downloaded_texts_come_first_and_an_empty_one_gives_way_to_the_default()
    {
        using var host = new HeadlessHost();
        var downloaded = new Dictionary<string, string> { ["LEVEL_PROGRESS"] = "Stage {[PROGRESS]}", ["EMPTY"] = "", ["TRY_AGAIN"] = "", ["LEFT"] = "{0} to go" };
        // Gives null for a key that wasn't downloaded, which is a different case from the empty
        // texts above.
        Localisation.Override = downloaded.GetValueOrDefault;
        Assert.Equal("Stage 12", LocalizationUtil.GetLocalizedLevelText(12));
        Assert.Equal("default", LocalizationUtil.GetTranslationOrDefault("EMPTY", "default"));
        // The empty download gives way to the game's own text here; "EMPTY" has none, so the
        // caller's default is used.
        Assert.Equal(("Try again", "Try again"), (LocalizationUtil.GetTranslation("TRY_AGAIN"), $"{Text.Of("TRY_AGAIN")}"));
        Assert.Equal("3 to go", LocalizationUtil.GetTranslationOrDefault("LEFT", "{0}", dynamicParams: [3]));
        Assert.Equal("NO_SUCH_KEY", LocalizationUtil.GetTranslation("NO_SUCH_KEY"));
    }

    [Theory]
    [InlineData("one two three four five six seven", 8, "one two\nthree\nfour five six seven")]
    [InlineData("you need three more stars to open this chest", 12, "you need\nthree more\nstars to open this chest")]
    [InlineData("short", 8, "short")]
    [InlineData("unbreakable word", 8, "unbreakable word")]
    public void Lines_are_separated_by_letter_count(string text, int limit, string expected)
    {
        using var host = new HeadlessHost();
        Assert.Equal(expected, LocalizationUtil.SeparateLinesAccordingToCharCount(text, limit));
    }

    [Fact]
    public void Arabic_lines_come_in_reading_order()
    {
        using var host = new HeadlessHost();
        Localisation.Language = "ar";
        // Two words make 7 characters and the third would make 11, so the break comes before it
        // and the words keep their order. Latin text stays whole even at limit 4.
        Assert.Equal("ابت ثجح\nخدذ", LocalizationUtil.ApplyRTLfix("ابت ثجح خدذ", 8));
        Assert.Equal("plain text stays", LocalizationUtil.ApplyRTLfix("plain text stays", 4));
    }
}
