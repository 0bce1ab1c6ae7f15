/*
 * Covers the way of a remote picture from the request through the cache on disk to a sprite or
 * texture, and back when it is released. Most tests serve bytes from a local ContentServer and
 * load them through a StreamingGame on a temporary folder; a second game on the same folder acts
 * as the next start of the program. Damaged answers are made by cutting or patching the bytes of
 * Card. The group given to a RemoteSpriteAsset, such as Cards, Stickers or Tiles, decides how
 * textures are shared.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Remote;
using Oravine.Backend.Themes;

namespace Oravine.Game.Tests.Interface;

/// <summary>Pictures that stream from a server on this machine into the cache.</summary>
public sealed class RemoteSpriteTests : IDisposable
{
    /// <summary>
    /// Environment variable through which the test that kills a program tells it the folder and the
    /// server's address, parted by a space. Neither of the two may contain a space itself.
    /// </summary>
    private const string AddressVariable = "STREAM_UNTIL_KILLED";

    /// <summary>
    /// Four by two pixels of four bytes each. With 100 pixels to a unit the sprite measures 0.04 by
    /// 0.02, and the pivot at pixel (1, 2) becomes (1 / 4, 2 / 2) = (0.25, 1).
    /// </summary>
    private static readonly byte[] Card = SpriteFile.Write(4, 2, [.. Enumerable.Repeat((byte)200, 4 * 2 * 4)], 100, 1, 2);

    private readonly ContentServer _server = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("oravine-").FullName;

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_picture_is_fetched_once_for_all_starts()
    {
        _server.Serve("cards/card_07.sprite", Card);
        using (var game = new StreamingGame(_folder, _server.Address))
        {
            // Two loads of one picture share the sprite, and each counts as a use: the texture
            // lives through the first Release and is disposed by the second.
            var (first, second) = (game.Load("cards/card_07.sprite"), game.Load("cards/card_07.sprite"));

            var sprite = first.Result!;
            Assert.Equal(("Remote-card_07", new(0.04f, 0.02f), new(0.25f, 1)), (sprite.Name, sprite.Size, sprite.Pivot));
            Assert.Same(sprite, second.Result);
            game.Assets.Release(sprite);
            Assert.False(sprite.Texture.IsDisposed);
            game.Assets.Release(sprite);
            Assert.True(sprite.Texture.IsDisposed);
        }

        using var next = new StreamingGame(_folder, _server.Address);
        // Asked before anything is loaded in this game, so the answer can only come from the
        // folder.
        Assert.True(next.Assets.IsCached(new RemoteSpriteAsset("cards/card_07.sprite", "Cards")));
        Assert.True(next.Load("cards/card_07.sprite").IsSuccessful);
        Assert.Single(_server.Requests);
    }

    [Fact]
    public void Frames_go_on_with_a_stand_in_until_the_picture_is_there()
    {
        // Longer than the first frame takes on a busy machine.
        _server.Serve("card", Card, TimeSpan.FromSeconds(1.5));
        using var game = new StreamingGame(_folder, _server.Address);
        var image = Stage.Add(new AsyncImage { Size = new(100) });
        image.Load(new RemoteSpriteAsset("card", "Cards"));

        var seen = new List<string>();
        // Draws frames until the picture shows up, for at most 20 seconds. Except leaves out the
        // names already seen, so the list keeps them in the order of their first appearance.
        for (var clock = Stopwatch.StartNew(); !seen.Contains("Remote-card") && clock.Elapsed.TotalSeconds < 20; Thread.Sleep(5))
            seen.AddRange(game.DrawFrame().Except(seen));

        Assert.Equal(["icons/loading", "Remote-card"], seen.Where(name => name is "icons/loading" or "Remote-card"));
    }

    /// <summary>
    /// Whatever goes wrong, the load must fail with a line in the log, write nothing outside of the
    /// cache and leave nothing behind that spoils the next try. "missing" has no case below, as the
    /// server simply has nothing to give.
    /// </summary>
    [Theory]
    [InlineData("slow")]
    [InlineData("missing")]
    [InlineData("shorter than told")]
    [InlineData("of untold length")]
    [InlineData("cut off")]
    [InlineData("no picture")]
    [InlineData("of another version")]
    [InlineData("of mad measures")]
    [InlineData("longer than its texture")]
    public void A_server_that_fails_or_lies_costs_one_picture(string trouble)
    {
        switch (trouble)
        {
            case "slow":
                // Five seconds are well beyond the timeout of one second that the game gets below.
                _server.Serve("card", Card, TimeSpan.FromSeconds(5));
                break;
            case "shorter than told":
                // Promises one byte more than it sends, so the end of the answer can't be taken
                // for the end of the picture.
                _server.Reply("card", $"HTTP/1.1 200 OK\r\nContent-Length: {Card.Length + 1}", Card);
                break;
            case "of untold length":
                // Here the bytes are whole, but without a Content-Length nobody can tell, so this
                // counts as a failure too.
                _server.Reply("card", "HTTP/1.1 200 OK", Card);
                break;
            case "cut off":
                _server.Serve("card", Card[..40]);
                break;
            case "no picture":
                _server.Serve("card", "<html>Please log in to this network</html>"u8.ToArray());
                break;
            case "of another version":
                // The first byte is the version. The rest keeps the layout of version 3, which a
                // reader of version 2 can't use.
                _server.Serve("card", [2, .. Card[1..]]);
                break;
            case "of mad measures":
                // Replaces the first measure, the four bytes after the version, with the largest
                // number that a signed integer can hold.
                _server.Serve("card", [.. Card[..4], 255, 255, 255, 127, .. Card[8..]]);
                break;
            case "longer than its texture":
                // The first measure shrinks from 4 to 3 while the pixels stay, so the file brings
                // more of them than the texture has room for.
                _server.Serve("card", [.. Card[..4], 3, .. Card[5..40], 0, 0, 64, 64, .. Card[44..]]);
                break;
        }

        using var game = new StreamingGame(_folder, _server.Address, timeout: 1);
        var before = game.FilesOutsideOfTheCache();

        Assert.False(game.Load("card").IsSuccessful);

        Assert.NotEmpty(game.Log.Lines);
        Assert.Equal(before, game.FilesOutsideOfTheCache());
        _server.Serve("card", Card);
        // The same game and the same name succeed once the server is well again, so a failure is
        // neither remembered nor cached.
        Assert.True(game.Load("card").IsSuccessful);
    }

    [Theory]
    [InlineData("..")]
    [InlineData("a/")]
    [InlineData("a/../../../evil")]
    [InlineData("a/..%2f..%2fevil")]
    [InlineData(@"a/..\..\evil")]
    [InlineData("file:///etc/passwd", true)]
    [InlineData("no address", true)]
    public void No_name_leads_out_of_the_cache(string path, bool isAbsolute = false)
    {
        using var game = new StreamingGame(_folder, _server.Address);
        // A Uri resolves dots before the request is sent: "a/../../../evil" is asked for as
        // "/evil". The card is served there, so that the download itself can work and the test
        // depends on where the file is put.
        _server.Serve(isAbsolute ? "" : new Uri(_server.Address + path).AbsolutePath[1..], Card);
        var before = game.FilesOutsideOfTheCache();

        // The result is ignored on purpose: a load may fail or succeed here as long as no file
        // appears outside of the cache.
        game.Load<Sprite>(isAbsolute ? new RemoteRawTextureAsset(path) : new RemoteSpriteAsset(path, "Cards"));

        Assert.Equal(before, game.FilesOutsideOfTheCache());
    }

    /// <summary>
    /// The queue sends 50 requests at a time. Half a second is less than the delay of one second,
    /// so the first 50 still hold their places and the last three wait. Of these the one with
    /// priority 1 overtakes, and the others keep the order in which they were queued.
    /// </summary>
    [Fact]
    public void Of_those_who_wait_for_their_turn_the_most_urgent_goes_first()
    {
        using var host = new HeadlessHost();
        host.Internet.Delay = 1;
        var queue = new WebRequestQueue();
        var names = Enumerable.Repeat("early", 50).Concat(["late", "later", "urgent"]).ToList();
        var all = Task.WhenAll(names.Select(name => queue.Send(new("GET", $"http://any/{name}"), name == "urgent" ? 1 : 0, () => { })));
        host.Run(0.5);
        Assert.Equal(50, host.Internet.Requests.Count);

        host.Finish(all);
        Assert.Equal(["urgent", "late", "later"], host.Internet.Requests.Skip(50).Select(request => request.Address.Segments[^1]));
    }

    [Fact]
    public void Each_attempt_is_reported()
    {
        _server.Reply("card", "HTTP/1.1 500 Broken", []);
        using var game = new StreamingGame(_folder, _server.Address, retries: 2);

        game.Load("card");

        // Two retries mean three attempts. The messages count the retries made so far, from 0, and
        // the last attempt reports the final failure instead of another retry.
        Assert.Equal(3, _server.Requests.Count);
        Assert.Equal(["started 0", "finished 0", "started 1", "finished 1", "started 2", "finished 2"], game.Downloads.Events);
        Assert.EndsWith("retrying (0/2)...", game.Downloads.Errors[0]);
        Assert.EndsWith("retrying (1/2)...", game.Downloads.Errors[1]);
        Assert.Contains($"unable to load from url {_server.Address}card", game.Downloads.Errors[2]);
    }

    [Fact]
    public void Pictures_of_one_size_share_textures()
    {
        // In this group the file's first four bytes stand in front of a complete sprite file,
        // hence they are served twice.
        var sticker = SpriteFile.Write(2, 2, new byte[16], 100, 1, 1);
        foreach (var name in new[] { "a", "b", "c", "d" })
            _server.Serve(name, [.. sticker[..4], .. sticker]);
        _server.Serve("card", [.. Card[..4], .. Card]);
        using var game = new StreamingGame(_folder, _server.Address);
        Sprite Sticker(string name) => game.Load<Sprite>(new RemoteSpriteAsset(name, "Stickers")).Result!;

        var (a, b, c) = (Sticker("a"), Sticker("b"), Sticker("c"));
        // Each sticker has a margin of one pixel on every side and so takes 1 + 2 + 1 = 4 pixels:
        // the first starts at 1, the second at 4 + 1 = 5. The third no longer fits and opens
        // another texture.
        Assert.Equal((new(1, 1, 2, 2), new(5, 1, 2, 2)), (a.Area, b.Area));
        Assert.Same(a.Texture, b.Texture);
        Assert.NotSame(a.Texture, c.Texture);

        game.Assets.Release(a);
        // The place of a released sticker is used again, together with its sprite object, so "d"
        // comes back as the very same instance.
        Assert.Same(a, Sticker("d"));
        game.Assets.Release(a);
        game.Assets.Release(b);
        // A shared texture is disposed when its last sticker is released; the other one still
        // holds "c".
        Assert.Equal((true, false), (a.Texture.IsDisposed, c.Texture.IsDisposed));
        Assert.Contains("due to size mismatch", game.Load<Sprite>(new RemoteSpriteAsset("card", "Stickers")).Exception!.Message);
    }

    [Fact]
    public void Pictures_without_an_atlas_wait_for_a_free_texture()
    {
        var tile = SpriteFile.Write(2, 2, new byte[16], 100, 1, 1);
        foreach (var name in new[] { "a", "b", "c" })
            _server.Serve(name, [.. tile[..4], .. tile]);
        _server.Serve("broken", tile[..20]);
        using var game = new StreamingGame(_folder, _server.Address);
        static RemoteSpriteAsset Tile(string name) => new(name, "Tiles");

        // Comes first to show that a failed load gives its texture back. If it kept one, "b" would
        // have to wait, as the group has only two.
        Assert.False(game.Load<Sprite>(Tile("broken")).IsSuccessful);
        var (a, b) = (game.Load<Sprite>(Tile("a")).Result!, game.Load<Sprite>(Tile("b")).Result!);
        Assert.NotSame(a.Texture, b.Texture);
        var third = game.Begin(Tile("c"));
        Assert.False(third.IsCompleted);

        game.Assets.Release(a);
        // Releasing "a" lets the waiting load go on, and it takes over the same sprite and
        // texture. That is why the texture is still alive after its Release.
        Assert.Same(a, game.Finish(third).Result);
        Assert.False(a.Texture.IsDisposed);
    }

    /// <summary>
    /// Version 2 packs the pixels in blocks of 16 bytes for four by four pixels, so one block is
    /// enough for a texture of 4 by 2. Cutting the first 48 bytes from the small sprite file leaves
    /// just its 16 bytes of pixels.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    public void A_whole_texture_comes_out_of_a_file_of_any_version(byte version)
    {
        // Files of the second version have two short numbers in place of the measures, and one block of packed pixels here.
        _server.Serve("card", version == 3 ? Card : [2, 0, 0, 0, 4, 0, 2, 0, .. SpriteFile.Write(2, 2, new byte[16], 100, 1, 1)[48..]]);
        using var game = new StreamingGame(_folder, _server.Address);

        var texture = game.Load<Texture>(new RemoteSpriteAsset("card", "Cards")).Result!;

        // Loaded as a texture, the picture bears its plain name, without the "Remote-" that
        // sprites get.
        Assert.Equal(("card", 4, 2), (texture.Name, texture.Width, texture.Height));
        game.Assets.Release(texture);
        Assert.True(texture.IsDisposed);
    }

    [Fact]
    public void A_new_version_of_textures_needs_only_a_reader_of_its_own()
    {
        // The first byte picks the reader. After the four leading bytes come only 2 * 2 * 4 = 16
        // bytes of pixels, with no sprite file around them.
        _server.Serve("plain", [StreamingGame.PlainPixels.Number, 0, 0, 0, .. new byte[16]]);
        using var game = new StreamingGame(_folder, _server.Address);
        Assert.Equal(new(2, 2), game.Load<Sprite>(new RemoteSpriteAsset("plain", "Stickers")).Result!.Area.Size);
    }

    [Fact]
    public void An_address_may_name_a_file_of_the_game_but_no_other_one()
    {
        // One file lies in the content folder of the program, the other in the temporary folder.
        // Both hold a good picture, so only the place decides which one loads.
        var (own, foreign) = (ContentFolder.File($"{Guid.NewGuid()}.card"), Path.Combine(_folder, "foreign.card"));
        using var game = new StreamingGame(_folder, _server.Address);
        try
        {
            File.WriteAllBytes(own, Card);
            File.WriteAllBytes(foreign, Card);
            // A local file has nothing to download and counts as done before its first load.
            Assert.Equal(DownloadStatus.Done, game.Assets.GetDownloadStatus(At(own)));
            game.Assets.Release(game.Load<Sprite>(At(own)).Result!);
            Assert.False(game.Load<Sprite>(At(foreign)).IsSuccessful);

            // What came from the network would be thrown away, to be fetched again.
            File.WriteAllText(own, "no picture");
            Assert.False(game.Load<Sprite>(At(own)).IsSuccessful);
            Assert.True(File.Exists(own) && File.Exists(foreign));
        }
        finally
        {
            // The content folder outlives the test and Dispose doesn't clean it, so the file has
            // to go even when an assertion fails.
            File.Delete(own);
        }

        static RemoteSpriteAsset At(string path) => new(path, "Cards") { UseAbsoluteUrlPath = true };
    }

    [Fact]
    public void A_download_tells_how_far_it_is()
    {
        _server.Serve("card", Card, TimeSpan.FromSeconds(0.25));
        using var game = new StreamingGame(_folder, _server.Address);
        var card = new RemoteSpriteAsset("card", "Cards");
        Assert.Equal(default, game.Assets.GetDownloadStatus(card));
        var load = game.Begin(card);
        // The server waits a quarter of a second, which keeps the load open while this line looks
        // at it.
        Assert.False(load.IsCompleted || game.Assets.GetDownloadStatus(card).IsDone);
        Assert.True(game.Finish(load).IsSuccessful);
        Assert.Equal(DownloadStatus.Done, game.Assets.GetDownloadStatus(card));
    }

    [Fact]
    public void An_ordinary_picture_becomes_a_sprite()
    {
        _server.Serve("photo?size=2", Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAYAAAD0In+KAAAADklEQVR4nGP4z8DwHwQBEPgD/U6VwW8AAAAASUVORK5CYII="));
        using var game = new StreamingGame(_folder, _server.Address);

        Assert.Equal(new Vector2(0.02f, 0.01f), game.Load<Sprite>(new RemoteRawTextureAsset($"{_server.Address}photo?size=2")).Result!.Size);
    }

    /// <summary>Noise holds blocks of every kind; a graphics card makes the same pixels of it.</summary>
    [Fact]
    public void Packed_pixels_unpack_as_on_a_graphics_card()
    {
        // At 16 bytes for four by four pixels, a picture of 64 by 64 takes 256 blocks. The fixed
        // seed makes the same noise in every run, so one hash can stand for all the pixels, and a
        // single wrong one changes it.
        var blocks = new byte[64 * 64];
        new Random(5).NextBytes(blocks);
        Assert.Equal("ACE5F111BE2B1EA5F2BB63893614DA01", Convert.ToHexString(MD5.HashData(Etc2.Unpack(blocks, 64, 64))));
    }

    [Fact]
    public void A_killed_program_leaves_a_cache_that_the_next_one_uses()
    {
        _server.Serve("whole", Card);
        _server.Serve("half", Card, TimeSpan.FromSeconds(20));
        // Runs this very test program again, limited to the explicit test below, because a real
        // kill leaves no chance for any cleaning up.
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Oravine.Game.Tests"))
        {
            ArgumentList = { "-method", $"*.{nameof(Streams_until_killed)}", "-explicit", "only" },
            Environment = { [AddressVariable] = $"{_folder} {_server.Address}" },
            RedirectStandardOutput = true,
        };
        using (var program = Process.Start(start)!)
        {
            var begun = Path.Combine(_folder, "Cache", "Cards", "half.tmp");
            // Waits until part of the second picture is on the disk; a kill before that wouldn't
            // leave a half-written file to deal with.
            SpinWait.SpinUntil(() => File.Exists(begun) && new FileInfo(begun).Length > 0, TimeSpan.FromSeconds(30));
            program.Kill();
            program.WaitForExit();
            Assert.True(File.Exists(begun));
        }

        _server.Serve("half", Card);
        using var game = new StreamingGame(_folder, _server.Address);
        Assert.True(game.Load("whole").IsSuccessful);
        Assert.True(game.Load("half").IsSuccessful);
        // "whole" came from the cache, while "half" was asked for again: a file that is still a
        // .tmp doesn't count as cached.
        Assert.Equal(["/whole", "/half", "/half"], _server.Requests);
    }

    /// <summary>The program that the test above kills.</summary>
    [Fact(Explicit = true)]
    public void Streams_until_killed()
    {
        var place = Environment.GetEnvironmentVariable(AddressVariable)!.Split(' ');
        using var game = new StreamingGame(place[0], place[1]);
        // Finishes before "half" is begun, so the cache holds one whole picture and one in the
        // making when the kill comes.
        game.Load("whole");
        game.Load("half");
    }
}
