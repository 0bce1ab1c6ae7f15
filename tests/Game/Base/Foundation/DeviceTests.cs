using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Commands;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class DeviceTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose()
    {
        GameConfiguration.ProductName = GameConfiguration.DefaultProductName;
        _host.Dispose();
    }

    [Theory]
    [InlineData("Oravine Vale", "OV", "oravinevale-client")]
    [InlineData(" Red  kite ", "RK", "redkite-client")]
    [InlineData("  ", "", "")]
    public void The_short_names_come_from_the_products_words(string product, string app, string client)
    {
        GameConfiguration.ProductName = product;
        Assert.Equal((app, client), (GameConfiguration.AppName, GameConfiguration.AppClientName));
    }

    [Theory]
    [InlineData("de-AT", "de", "AT")]
    [InlineData("", "en", "US")]
    [InlineData("es-419", "es", "US")]
    [InlineData("no such language!", "en", "US")]
    public void Language_and_country_have_two_letters(string platformLanguage, string language, string country)
    {
        Platform.Language = platformLanguage;
        Assert.Equal(language, SystemLanguageAndRegionProvider.CultureInfo.TwoLetterISOLanguageName);
        Assert.Equal(country, SystemLanguageAndRegionProvider.RegionInfo.TwoLetterISORegionName);
    }

    [Fact]
    public void Ids_of_a_sister_product_say_whose_they_are()
    {
        GameConfiguration.ProductName = " Red  kite ";
        var user = new UserInfo();
        new InitializeUserInfoCommand(user).ExecuteAsync();

        Assert.Equal($"rk_{PlatformApplication.DeviceUniqueIdentifier}", user.QiroId);
        Assert.Matches("^rk_[0-9a-f-]{36}$", user.ClientDeviceId);
    }

    [Fact]
    public void Each_data_folder_is_a_device_of_its_own_also_after_it_was_emptied()
    {
        var (root, first) = (Folders.Current.Root, PlatformApplication.DeviceUniqueIdentifier);

        Folders.Use(Path.Combine(root, "other"));
        Assert.NotEqual(first, PlatformApplication.DeviceUniqueIdentifier);

        Directory.Delete(root, recursive: true);
        Folders.Use(root);
        Assert.Equal(first, PlatformApplication.DeviceUniqueIdentifier);
    }

    [Fact]
    public void Only_the_users_key_makes_the_same_id_again()
    {
        var (root, first) = (Folders.Current.Root, PlatformApplication.DeviceUniqueIdentifier);

        Directory.Delete(root, recursive: true);
        Folders.Use(root);
        UserKey.Current = [1];
        Assert.NotEqual(first, PlatformApplication.DeviceUniqueIdentifier);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void An_older_folder_keeps_its_id_also_where_it_cannot_be_written(bool isWritable)
    {
        var root = Folders.Current.Root;
        var file = Path.Combine(Folders.Current.Persistent, "device-id");
        if (isWritable)
            Preferences.Current.Set(LoginConst.QiroIdKey, "rk_0123456789abcdef0123456789abcdef");
        else
            Directory.CreateDirectory(file);
        var first = PlatformApplication.DeviceUniqueIdentifier;

        Folders.Use(root);
        UserKey.Current = [1];

        Assert.Equal(first, PlatformApplication.DeviceUniqueIdentifier);
        Assert.Equal(isWritable, first == "0123456789abcdef0123456789abcdef");
    }

    [Fact]
    public void A_data_folder_that_was_moved_is_still_the_same_device()
    {
        var (root, first) = (Folders.Current.Root, PlatformApplication.DeviceUniqueIdentifier);
        var moved = root + "-moved";
        Directory.Move(root, moved);
        try
        {
            Folders.Use(moved);
            Assert.Equal(first, PlatformApplication.DeviceUniqueIdentifier);
        }
        finally
        {
            Directory.Move(moved, root);
            Folders.Use(root);
        }
    }

    [Fact]
    public void Server_time_is_taken_from_the_header_on_the_main_thread()
    {
        var logger = new RecordingLogger();
        var handler = new TimeHeaderHandler(logger, new TickableMainThreadDispatcher(logger));
        handler.ProcessHeaders(new Dictionary<string, string> { ["x-server-time"] = " 1900000000 " });
        Assert.Equal(1_900_000_000_000, ServerClock.Current.ServerTimeInMilliseconds);

        handler.ProcessHeaders(new Dictionary<string, string>());
        handler.ProcessHeaders(new Dictionary<string, string> { ["x-server-time"] = "1900000001.5" });
        Assert.Equal(1_900_000_000_000, ServerClock.Current.ServerTimeInMilliseconds);
        Assert.EndsWith("Value received: 1900000001.5", Assert.Single(logger.Lines));
    }
}
