/*
 * Tests how the player's data travels between the device and the cloud: fetching a document,
 * deciding on an upload, building the document and packing text. The constructor sets the backend
 * address and loads the local player data before a test uses the resolver. Answer prepares the
 * reply for a path, so it has to come before the call that asks for it.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Player;

public sealed class CloudSaveTests : IDisposable
{
    private const string PlayerKey = "Data.DataBaseNS.PlayerModel";

    private readonly HeadlessHost _host = new();
    private readonly Container _game = QiroApplication.CreateRootContext();

    public CloudSaveTests()
    {
        BackendHost.Address = new Uri("http://backend/");
        PlayerData.LoadData();
    }

    private RemoteDataResolver Cloud => _game.Resolve<RemoteDataResolver>();

    public void Dispose()
    {
        // The container goes before the host under which it was created.
        _game.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void A_fetched_document_wins_where_the_cloud_knows_better()
    {
        PlayerData.AddToCoinQueue(50);
        PlayerData.AddToFreeTicket(3);
        LifeSystemData.LooseLife(2);
        // The areas are judged one by one. The life text is cut off, so the 3 lives on the device
        // stay; the unknown key is passed over, and the fetch still succeeds. From the player's
        // text the coins are taken and the local queue of 50 is gone, but freeTicket stays at the
        // device's 3.
        Answer("progress", Json.Write(new
        {
            progress = 40,
            data = new Dictionary<string, string>
            {
                ["Data.DataBaseNS.LifeSystemModel"] = """{"CurrentLifeCount":4""",
                [PlayerKey] = """{"Progress":40,"coin":700,"freeTicket":9}""",
                ["Something.Else"] = "{}",
            },
        }));

        Assert.True(_host.Finish(Cloud.FetchRemoteData()).IsSuccess);
        Assert.Equal((40, 700, 700, 3), (PlayerData.Progress, PlayerData.Coin, PlayerData.CoinExcludingQueue, PlayerData.Instance.model.freeTicket));
        Assert.Equal(3, LifeSystemData.CurrentLifeCount);
    }

    /// <summary>
    /// A 404 counts as success, as there is simply nothing stored yet; a 500 is a failure. Neither
    /// touches local data.
    /// </summary>
    [Theory]
    [InlineData(404, true)]
    [InlineData(500, false)]
    public void Nothing_changes_without_a_document(int code, bool success)
    {
        PlayerData.Coin = 5;
        Answer("progress", "{}", code);
        Assert.Equal(success, _host.Finish(Cloud.FetchRemoteData()).IsSuccess);
        Assert.Equal(5, PlayerData.Coin);
    }

    /// <summary>
    /// Equal progress (120) may be uploaded, a stored 121 forbids it. With a 500 the body is not
    /// believed, and the upload goes ahead.
    /// </summary>
    [Theory]
    [InlineData(120, 200, true)]
    [InlineData(121, 200, false)]
    [InlineData(121, 500, true)]
    public void A_player_who_is_behind_overwrites_nothing(int stored, int code, bool upload)
    {
        PlayerData.Progress = 120;
        Answer("progress/info", $$"""{"progress":{{stored}},"forceFetch":false}""", code);
        Assert.Equal(upload, _host.Finish(Cloud.ShouldUploadProgress()));
    }

    [Fact]
    public void What_belongs_to_the_device_stays_there()
    {
        var document = Cloud.GetLocalDictionary();
        Assert.Equal(32, document.Count);
        Assert.Contains("\"coin\":", document[PlayerKey]);
        Assert.DoesNotContain("coinQueue", document[PlayerKey]);
        Assert.DoesNotContain("shownOnce", document["Data.DataBaseNS.PiggyBankDataModel"]);
    }

    [Theory]
    [InlineData("abc", 3)]
    [InlineData("", 0)]
    [InlineData("Öl für 5 €", 14)]
    public void Packed_texts_begin_with_their_length(string text, int length)
    {
        var packed = GzipStringCompressor.CompressString(text);
        // The first four bytes hold the unpacked length, lowest byte first, in UTF-8 bytes and not
        // characters: "Öl für 5 €" has 10 characters, but Ö and ü take 2 bytes and € takes 3,
        // which makes 14.
        Assert.Equal([(byte)length, 0, 0, 0], Convert.FromBase64String(packed).Take(4));
        Assert.Equal(text, GzipStringCompressor.DecompressString(packed));
    }

    private void Answer(string path, string text, int code = 200) => _host.Internet.Answer("/state/" + path, text, code);
}
