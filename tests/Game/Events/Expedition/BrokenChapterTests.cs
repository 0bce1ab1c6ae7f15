/*
 * Breaks one thing in a shipped chapter, be it an item, a spawn place or the theme bundle, and
 * then tries to enter it from the lobby. Each case must log its own error, show the general error
 * popup and leave no run open. A level won afterwards shows that the game still works.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Events.Expedition;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>Chapters whose documents don't fit their themes: the log names what is missing, and the player can play on.</summary>
public sealed class BrokenChapterTests : IDisposable
{
    /// <summary>
    /// A step that exists in the shipped chapter; one case renames it to a number for which the
    /// theme has no place.
    /// </summary>
    private const string Second = "c1_s1_r1_i2_d1";

    private readonly TestGame _game = new TestGame().WithExpedition();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("\"item\":\"hay\"", "\"item\":\"straw\"", "ExpeditionItemsLibraryConfig of the library bundle doesn't have item config for straw")]
    [InlineData(Second, "c1_s1_r1_i9_d1", "there is no spawn holder with spawn id: 1_1_9")]
    [InlineData("themes/chapter-orchard", "themes/chapter-moon", "chapter-moon")]
    public void What_a_chapter_lacks_is_named_and_leads_back_to_the_lobby(string sound, string broken, string error)
    {
        // ToJsonString writes no spaces, which is why the patterns have none after the colon.
        // Replace changes each occurrence, so references in "next" follow a renamed step.
        _game.Backend.Edit("expedition", document => document["c1"] = JsonNode.Parse(document["c1"]!.ToJsonString().Replace(sound, broken)));
        // Further errors about the expedition or the bundle are tolerated, while the one under
        // test is registered as expected. Without its first letter the word fits both spellings,
        // "Expedition" and "expedition".
        _game.AllowErrors("xpedition");
        _game.AllowErrors("chapter-moon");
        _game.ExpectError(error);
        _game.Start();
        _game.RunUntil(() => _game.IsVisible("Expedition invitation"));
        _game.Run(0.5);
        _game.Press("Close");
        _game.PressWhenReady("Expedition badge");
        _game.WaitForScreen("GeneralErrorPopUp");
        _game.PressWhenReady("OK");
        // The badge must be usable again, so the failed entry doesn't block the lobby.
        _game.RunUntil(() => _game.CanPress("Expedition badge"));
        Assert.False(_game.Get<IExpeditionService>().IsRunOpen);
        _game.WinLevel();
        _game.GoHome();
    }
}
