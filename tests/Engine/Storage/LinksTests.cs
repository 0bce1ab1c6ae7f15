namespace Oravine.Engine.Tests.Storage;

public sealed class LinksTests
{
    [Theory]
    [InlineData("https://example.org/a b?c=\"d\"&e=$(f)", "https://example.org/a%20b?c=%22d%22&e=$(f)")]
    [InlineData("HTTP://example.org", "http://example.org/")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("--help", null)]
    [InlineData("/relative", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void Opens_only_web_addresses(string? address, string? opened)
    {
        using var host = new HeadlessHost();

        Assert.Equal(opened != null, Links.Open(address));

        Assert.Equal(opened, host.OpenedLinks.SingleOrDefault()?.AbsoluteUri);
    }
}
