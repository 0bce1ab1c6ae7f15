using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Social;

namespace Oravine.Game.Tests.Home.Social;

public sealed class PhoneSharingTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData("com.facebook.mlite com.facebook.orca", "com.facebook.orca")]
    [InlineData("com.facebook.mlite", "com.facebook.mlite")]
    [InlineData("", null)]
    public void A_link_goes_to_the_messenger_that_the_phone_has(string installed, string? messenger)
    {
        var phone = new Phone(installed);
        AndroidUtil.Bridge = phone;
        var sharing = new AndroidFBShareStrategy();
        Assert.Equal(messenger != null, sharing.IsMessengerAvailable());
        sharing.ShareWithMessenger("https://vale/join", "Come along!");
        Assert.Equal(messenger == null ? [] : ["Come along!", "Come along! https://vale/join", messenger], phone.Shared);
    }

    private sealed class Phone(string installed) : IAndroidBridge
    {
        public object?[] Shared { get; private set; } = [];

        public object CurrentActivity => this;

        public object? CallStatic(string className, string methodName, params object?[] arguments) => Shared = arguments[1..];

        public object? Call(object target, string methodName, params object?[] arguments) => methodName switch
        {
            "getPackageManager" => this,
            "getPackageInfo" => installed.Contains((string)arguments[0]!) ? this : throw new InvalidOperationException("Nobody knows it"),
            _ => 0,
        };
    }
}
