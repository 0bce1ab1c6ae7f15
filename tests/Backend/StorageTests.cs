using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Tests;

public sealed class StorageTests : BackendTest
{
    [Fact]
    public async Task All_files_are_for_their_owner_alone()
    {
        await LogIn();

        var files = Directory.GetFiles(Options.DataFolder);
        Assert.Contains(DatabasePath + "-wal", files);
        Assert.All(files, file => Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3 * 4096)]
    public async Task A_damaged_database_is_set_aside_and_the_backend_starts(int from)
    {
        var before = await LogIn();
        await Stop();
        var damaged = File.ReadAllBytes(DatabasePath);
        damaged.AsSpan(from, 4096).Fill(0xAB);
        File.WriteAllBytes(DatabasePath, damaged);

        Assert.NotEqual(before.Id, (await LogIn()).Id);

        Assert.Contains("backend.db.damaged-1", Assert.Single(TakeErrors()));
        Assert.Equal(damaged, File.ReadAllBytes(DatabasePath + ".damaged-1"));
    }

    [Fact]
    public async Task A_feature_takes_its_new_steps_once_and_an_older_program_refuses_the_result()
    {
        var older = Options with { ExtraServices = [typeof(CountingFeature.Tables)] };
        Options = older;
        await Start();
        Options = Options with { ExtraServices = [typeof(NewerTables)] };
        await Start();
        await Start();
        await Stop();
        Assert.Equal(1L, Sql("SELECT count(*) FROM counts"));
        var written = File.ReadAllBytes(DatabasePath);

        var refusal = await Assert.ThrowsAsync<StartException>(() => BackendServer.Start(older));

        Assert.Contains("newer version", refusal.Message);
        Assert.Equal(written, File.ReadAllBytes(DatabasePath));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public async Task A_key_of_the_wrong_length_is_made_anew(int length)
    {
        var ann = await LogIn();
        await Stop();
        var key = new byte[length];
        File.WriteAllBytes(Path.Combine(Options.DataFolder, "key"), key);
        await Start();
        var signature = HMACSHA256.HashData(key, Encoding.UTF8.GetBytes($"User:{ann.Id}"));
        var forger = new Caller(Server.Address, $"{Base64Url.EncodeToString(Encoding.UTF8.GetBytes(ann.Id))}.{Base64Url.EncodeToString(signature)}");

        Assert.Equal(HttpStatusCode.Unauthorized, (await forger.Get($"api/v1/session-probe/{ann.Id}")).Status);
        Assert.Equal(ann.Id, (await LogIn()).Id);
    }

    private sealed class NewerTables : ITables
    {
        public string Feature => "counting";

        public IReadOnlyList<string> Steps => [.. new CountingFeature.Tables().Steps, "INSERT INTO counts VALUES (random(), 0)"];
    }
}
