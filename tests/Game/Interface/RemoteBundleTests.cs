/*
 * Loads assets out of zip bundles that a local ContentServer hands out. Each test packs its
 * entries with Pack, serves them under a path, registers that path with a StreamingGame and loads
 * assets by name without their extension. The games of a test share one temporary folder, so a
 * second game stands for a later start of the program that finds the files of the first. The
 * server's list of requests tells whether something came from the network or from the disk.
 */
using System.IO.Compression;
using Oravine.Backend.Themes;

namespace Oravine.Game.Tests.Interface;

/// <summary>Bundles of assets that come from a server on this machine.</summary>
public sealed class RemoteBundleTests : IDisposable
{
    private static readonly byte[] Art = SpriteFile.Write(2, 2, new byte[16], 100, 1, 1);

    private readonly ContentServer _server = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("oravine-").FullName;

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Assets_come_out_of_a_bundle_or_of_those_it_depends_on()
    {
        _server.Serve("events/sale.bundle", Pack(("banner.sprite", Art), ("steps.json", "[1]"u8.ToArray())));
        // This banner is empty and couldn't be loaded as a sprite, so the test passes only if the
        // bundle's own banner goes before that of a dependency.
        _server.Serve("shared.bundle", Pack(("frame.sprite", Art), ("banner.sprite", [])));
        using (var game = new StreamingGame(_folder, _server.Address))
        {
            // The bundles depend on each other in a circle, and on one that nobody knows.
            game.Bundles.Register("shared", "/shared.bundle", ["events/sale.bundle"]);
            var bundle = game.Bundles.Register("events/sale.bundle", ["shared", "unknown"]);
            // A second registration under a known name changes nothing: the requests at the end
            // show the first address and never this one.
            game.Bundles.Register("events/sale.bundle", "elsewhere.bundle");
            Assert.False(game.Assets.IsCached(bundle.GetAsset("banner")));

            var banner = game.Load<Sprite>(bundle.GetAsset("banner")).Result!;
            Assert.Same(banner, game.Load<Sprite>(bundle.GetAsset("banner")).Result);
            // Only the shared bundle holds the frame, so this load has to go through the
            // dependencies.
            Assert.True(game.Load<Sprite>(bundle.GetAsset("frame")).IsSuccessful);
            Assert.Equal("[1]", game.Load<string>(bundle.GetAsset("steps")).Result);
            // Must come before the failing load below. It shows that neither the circle nor the
            // unknown dependency is logged as long as the assets are found.
            Assert.Empty(game.Log.Lines);
            Assert.False(game.Load<Sprite>(bundle.GetAsset("nothing")).IsSuccessful);
            Assert.Contains("(Bundle:events/sale.bundle, Asset:nothing)", Assert.Single(game.Log.Lines));
        }

        using var next = new StreamingGame(_folder, _server.Address);
        Assert.True(next.Load<Sprite>(next.Bundles.Register("events/sale.bundle").GetAsset("banner")).IsSuccessful);
        // Both games together asked for each bundle once, so the second was served from the
        // folder. The list is sorted because the order of the downloads doesn't matter here.
        Assert.Equal(["/events/sale.bundle", "/shared.bundle"], _server.Requests.Order());
    }

    [Fact]
    public void A_bundle_gives_a_template_its_look()
    {
        // The look refers to the picture by its path below the root, "Frame/Art", and to the
        // sprite by its name within the same bundle.
        Templates.Register("Tests/Offer", () => new Slot("Offer") { Content = [new Slot("Frame") { Content = [new Picture(name: "Art")] }] });
        _server.Serve("a.bundle", Pack(
            ("popup.look", """{"template": "Tests/Offer", "pictures": {"Frame/Art": "banner"}}"""u8.ToArray()), ("banner.sprite", Art)));
        using var game = new StreamingGame(_folder, _server.Address);

        var popup = game.Load<SceneObject>(game.Bundles.Register("a.bundle").GetAsset("popup")).Result!;

        var shown = ((Picture)popup.Find("Art")!).Sprite!;
        Assert.Equal("Remote-banner", shown.Name);
        // The popup holds the only use of the sprite, so destroying it has to give the texture
        // back as well.
        popup.DestroyNow();
        Assert.True(shown.Texture.IsDisposed);
    }

    [Fact]
    public void A_record_keeps_the_pictures_that_it_names_until_it_is_given_back()
    {
        _server.Serve("a.bundle", Pack(("ruby.json", """{"width": 2, "board": "stone"}"""u8.ToArray()), ("bad.json", """{"width": 2, "board": "none"}"""u8.ToArray()), ("stone.sprite", Art)));
        using var game = new StreamingGame(_folder, _server.Address);
        var bundle = game.Bundles.Register("a.bundle");

        var item = game.Load<Item>(bundle.GetAsset("ruby")).Result!;
        Assert.Equal((2, "Remote-stone"), (item.Width, item.Board.Name));
        game.Assets.Release(item);
        Assert.True(item.Board.Texture.IsDisposed);
        // The board "none" is not in the bundle. A record whose picture is missing fails as a
        // whole instead of coming back without it.
        Assert.False(game.Load<Item>(bundle.GetAsset("bad")).IsSuccessful);
    }

    [Fact]
    public void A_damaged_bundle_is_fetched_again()
    {
        _server.Serve("a.bundle", "<html>"u8.ToArray());
        using var game = new StreamingGame(_folder, _server.Address);
        var asset = game.Bundles.Register("a.bundle").GetAsset("banner");
        // The answer arrives in full but is no zip archive. The failure must not be remembered,
        // since the same asset is loaded again from the same game below.
        Assert.False(game.Load<Sprite>(asset).IsSuccessful);

        _server.Serve("a.bundle", Pack(("banner.sprite", Art)));
        Assert.True(game.Load<Sprite>(asset).IsSuccessful);
    }

    [Fact]
    public void A_bundle_that_was_damaged_on_this_device_is_replaced_at_once()
    {
        _server.Serve("a.bundle", Pack(("banner.sprite", Art)));
        using (var game = new StreamingGame(_folder, _server.Address))
            game.Load<Sprite>(game.Bundles.Register("a.bundle").GetAsset("banner"));
        // The first game is disposed by now, and the single match shows that the cache holds one
        // file under the bundle's name.
        File.WriteAllText(Assert.Single(Directory.GetFiles(_folder, "a.bundle", SearchOption.AllDirectories)), "nonsense");

        using var next = new StreamingGame(_folder, _server.Address);
        Assert.True(next.Load<Sprite>(next.Bundles.Register("a.bundle").GetAsset("banner")).IsSuccessful);
        // One request filled the cache and one replaced the spoilt file, all within a single Load
        // of the second game.
        Assert.Equal(2, _server.Requests.Count);
    }

    /// <summary>
    /// Read from JSON: "board" holds the name of a sprite in the bundle, which the loader turns
    /// into the sprite itself.
    /// </summary>
    private sealed record Item
    {
        public required int Width { get; init; }

        public required Sprite Board { get; init; }
    }

    /// <summary>
    /// Builds a zip archive in memory. The archive has to be disposed before the bytes are taken,
    /// because it writes its directory of entries only then, and each entry is closed before the
    /// next one is created, as the Create mode demands.
    /// </summary>
    private static byte[] Pack(params (string Name, byte[] Content)[] entries)
    {
        using var file = new MemoryStream();
        using (var archive = new ZipArchive(file, ZipArchiveMode.Create))
        {
            foreach (var (name, content) in entries)
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(content);
            }
        }

        return file.ToArray();
    }
}
