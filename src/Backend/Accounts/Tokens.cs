using System.Buffers.Text;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Accounts;

/// <summary>Whom a token speaks for.</summary>
internal enum TokenKind { Device, User }

/// <summary>
/// Tokens that carry an id and the server's signature, so that none need be stored. The key is made at the first start;
/// without it, all tokens of before are refused.
/// </summary>
internal sealed class Tokens
{
    private const string Scheme = "Bearer ";

    private readonly byte[] _key;

    public Tokens(string folder)
    {
        var file = Path.Combine(folder, "key");
        if (!File.Exists(file))
            PrivateFile.Write(file, RandomNumberGenerator.GetBytes(32));
        _key = File.ReadAllBytes(file);
    }

    public string Make(TokenKind kind, string id) => $"{Encode(Encoding.UTF8.GetBytes(id))}.{Encode(Sign(kind, id))}";

    /// <summary>The id in the token of the request; a request without a valid one is refused.</summary>
    public string Require(HttpContext context, TokenKind kind)
    {
        var header = context.Request.Headers.Authorization.ToString();
        return header.StartsWith(Scheme, StringComparison.Ordinal) && Read(kind, header[Scheme.Length..]) is { } id
            ? id
            : throw new Refusal(HttpStatusCode.Unauthorized, RefusalType.Unauthorized, "The token isn't known here");
    }

    /// <summary>Refuses all but the player whose data the request is about.</summary>
    public void RequireOwner(HttpContext context, string userId)
    {
        if (Require(context, TokenKind.User) != userId)
            throw new Refusal(HttpStatusCode.Forbidden, RefusalType.Unauthorized, "This belongs to another player");
    }

    private static string Encode(byte[] bytes) => Base64Url.EncodeToString(bytes);

    private string? Read(TokenKind kind, string token)
    {
        if (token.Split('.') is not [var name, var signature] || !Base64Url.IsValid(name) || !Base64Url.IsValid(signature))
            return null;

        var id = Encoding.UTF8.GetString(Base64Url.DecodeFromChars(name));
        return CryptographicOperations.FixedTimeEquals(Base64Url.DecodeFromChars(signature), Sign(kind, id)) ? id : null;
    }

    private byte[] Sign(TokenKind kind, string id) => HMACSHA256.HashData(_key, Encoding.UTF8.GetBytes($"{kind}:{id}"));
}
