using Newtonsoft.Json.Linq;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.LiveOps;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Social.InvitePartner;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Widgets.Remote;

namespace Oravine.Game.Tests.LiveOps;

/// <summary>Holds all art that the backend's documents name, so a theme that is added later is checked too.</summary>
public sealed partial class ThemeTests
{
    private static readonly LogOptions Options = new(nameof(ThemeTests));

    [Fact]
    public void Every_asset_of_every_theme_loads()
    {
        using var game = new TestGame { Level = 12, Bind = bind => bind.Instance<IRemoteSpriteConfig>(new PlainSprites()) }.Start();
        var assets = game.Get<IAssetManager>();
        var addresses = Documents("").SelectMany(file => ThemeAddress().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).Distinct().ToList();
        Assert.NotEmpty(addresses);

        // Any drawing can be served as a sprite.
        foreach (var address in addresses.Append("themes/news-pond/badge.sprite"))
        {
            if (RemoteContentUtilities.GetRemoteAssetType(address) == RemoteAssetType.Sprite)
            {
                Load<Sprite>(new RemoteSpriteAsset(address, PlainSprites.Id));
                continue;
            }

            var bundle = game.Get<IRemoteBundlesService>().Register(address);
            foreach (var file in Directory.GetFiles(ContentFolder.File($"backend/{Path.ChangeExtension(address, null)}")))
                LoadByEnding(bundle.GetAsset(Path.GetFileNameWithoutExtension(file)), file);
        }

        void LoadByEnding(IAsset asset, string file)
        {
            switch (Path.GetExtension(file))
            {
                case ".look":
                    var built = Load<SceneObject>(asset);
                    var parts = Json.Tree(File.ReadAllText(file))["pictures"]?.Children<JProperty>().Select(picture => picture.Name) ?? [];
                    Assert.DoesNotContain(parts, part => built.Find(part) == null);
                    assets.Release(built);
                    break;
                case ".ogg" or ".wav":
                    Load<AudioClip>(asset);
                    break;
                case ".json" or ".txt":
                    Load<string>(asset);
                    break;
                default:
                    assets.Release(Load<Sprite>(asset));
                    break;
            }
        }

        T Load<T>(IAsset asset) where T : class =>
            game.Finish(assets.LoadAssetAsync<T>(asset, Options)).Result ?? throw new InvalidDataException($"{asset} does not load");
    }

    [Fact]
    public void Every_asset_in_the_calendar_is_one_of_the_themes_and_an_announcement_has_its_two_views()
    {
        var assets =
            from file in Documents("calendar")
            from list in ((JContainer)Json.Tree(File.ReadAllText(file))).Descendants().OfType<JProperty>()
            where list.Name.Equals("clientAssets", StringComparison.OrdinalIgnoreCase)
            from asset in list.Value.ToObject<List<LiveOpThemeAssetData>>()!
            select asset;
        Assert.All(assets, asset => Assert.Matches(ThemeAddress(), $"\"{asset.Url}\""));
        Assert.All(assets.Where(asset => asset.Url!.Contains("/news-")), asset =>
            Assert.True(File.Exists(ContentFolder.File($"backend/{Path.ChangeExtension(asset.Url, null)}/{asset.Name}.look"))));
    }

    [Fact]
    public void The_partners_bundle_brings_the_three_canvases_of_their_tutorial()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (provider, bundle) = (game.Get<IInvitePartnerTutorialAssetsProvider>(), game.Get<IRemoteBundlesService>().Register("themes/partners.bundle"));
        SignalBus.Get<PromotionTutorialAssetsAvailableSignal>().Invoke(new("other", bundle));
        Assert.Empty(provider.GetTutorialAssets());

        SignalBus.Get<PromotionTutorialAssetsAvailableSignal>().Invoke(new("invite_partner", bundle));
        Assert.Equal(3, provider.GetTutorialAssets().Count(asset => game.Finish(game.Get<IAssetManager>().InstantiateAsync(asset, Options)).Result?.Get<LobbyTutorialCanvas>() != null));
    }

    [Fact]
    public void A_bundle_holds_sounds_and_settings_too()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var file = Path.Combine(game.DataFolder, "sounds.bundle");
        using (var archive = ZipFile.Open(file, ZipArchiveMode.Create))
        {
            archive.CreateEntryFromFile(ContentFolder.File("backend/themes/expedition/sound-track.wav"), "fanfare.wav");
            archive.CreateEntryFromFile(ContentFolder.File("sounds/win.ogg"), "foreign.wav");
            using var settings = new StreamWriter(archive.CreateEntry("pages.json").Open());
            settings.Write("""{ "site": "here", "support": "there" }""");
        }

        var (bundle, assets) = (game.Get<IRemoteBundlesService>().Register(new Uri(file).AbsoluteUri), game.Get<IAssetManager>());
        Assert.True(game.Finish(assets.LoadAssetAsync<AudioClip>(bundle.GetAsset("fanfare"), Options)).Result?.Length > 0);
        Assert.Equal("there", game.Finish(assets.LoadAssetAsync<WebPages>(bundle.GetAsset("pages"), Options)).Result?.Support);
        game.AllowErrors("foreign.wav is no sound");
        Assert.Null(game.Finish(assets.LoadAssetAsync<AudioClip>(bundle.GetAsset("foreign"), Options)).Result);
    }

    [Theory]
    [InlineData("""<image href="file:///etc/passwd"/>""")]
    [InlineData("""<use href="http://127.0.0.1/other.svg#a"/>""")]
    [InlineData("""<rect width="5" height="5" style="fill: URL(other.svg#a)"/>""")]
    [InlineData("<style>@import 'other.css';</style>")]
    [InlineData("""<use href="#a "/>""")]
    [InlineData("""<rect width="5" height="5" mask="url(#a )"/>""")]
    [InlineData("""<rect width="5" height="5" mask="#%61"/>""")]
    [InlineData("<g>")]
    public void A_drawing_from_outside_may_name_nothing_beyond_itself(string inner) => Assert.Throws<InvalidDataException>(() =>
        VectorFile.Read(Encoding.UTF8.GetBytes($"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">{inner}</svg>"""), "odd"));

    [Fact]
    public void A_drawing_from_outside_has_few_levels_also_where_they_refer_to_each_other()
    {
        var nested = string.Concat(Enumerable.Repeat("<g>", 70)) + string.Concat(Enumerable.Repeat("</g>", 70));
        var chained = string.Concat(Enumerable.Range(0, 70).Select(id => $"""<mask id="{id}"><rect width="9" height="9" mask="url(#{id + 1})"/></mask>"""));
        var doubled = string.Concat(Enumerable.Range(0, 25).Select(id => $"""<g id="{id}"><use href="#{id + 1}"/><use href="#{id + 1}"/></g>"""));
        foreach (var inner in (string[])[nested, $"""{chained}<rect width="9" height="9" mask="url(#0)"/>""", $"""{doubled}<rect id="25"/>"""])
        {
            var drawing = Encoding.UTF8.GetBytes($"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">{inner}</svg>""");
            Assert.Contains("deep", Assert.Throws<InvalidDataException>(() => VectorFile.Read(drawing, "odd")).Message);
        }
    }

    [Fact]
    public void A_drawing_from_outside_fetches_nothing()
    {
        using var elsewhere = new TcpListener(IPAddress.Loopback, 0);
        elsewhere.Start();

        VectorFile.Read(Encoding.UTF8.GetBytes(
            $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><rect width="9" height="9" mask="http://{elsewhere.LocalEndpoint}/other.svg#a"/></svg>"""), "odd");

        Assert.False(elsewhere.Pending());
    }

    private static string[] Documents(string folder) => Directory.GetFiles(ContentFolder.File($"backend/{folder}"), "*.json", SearchOption.AllDirectories);

    [GeneratedRegex("\"(themes/[^\"]+)\"")]
    private static partial Regex ThemeAddress();

    private sealed class PlainSprites : IRemoteSpriteConfig
    {
        public const string Id = nameof(PlainSprites);

        public string UniqueId => Id;

        public string CachePath => Path.Combine(Folders.Current.Cache, Id);

        public bool IncludeAssetPathInCache => true;

        public bool UseSpriteAllocator => true;
    }
}
