namespace Oravine.Engine.Tests;

public sealed class SecretsTests
{
    [Theory]
    [InlineData("Authorization: Bearer abc.def-1", "Authorization: Bearer ***")]
    [InlineData("""{"accessToken":"a1b2","coins":5}""", """{"accessToken":"***","coins":5}""")]
    [InlineData("""{\"refresh_token\": \"a1b2\"}""", """{\"refresh_token\": \"***\"}""")]
    [InlineData("GET https://host/path?token=a1b2&page=2", "GET https://host/path?token=***&page=2")]
    [InlineData("sent eyJhbGciOi.eyJzdWIi.c2ln again", "sent *** again")]
    [InlineData("at Login.Send(CancellationToken token) in Login.cs:line 5", "at Login.Send(CancellationToken token) in Login.cs:line 5")]
    [InlineData("The token has expired", "The token has expired")]
    public void Secrets_are_hidden_and_the_rest_stays_readable(string text, string shown) => Assert.Equal(shown, Secrets.Hide(text));
}
