using System.Buffers.Text;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Oravine.Backend.Http;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Accounts;

/// <summary>Whom a token speaks for.</summary>
internal enum TokenKind { Device, User }

/// <summary>
/// Tokens that carry an id and the server's signature, so that none need be stored. The key is made at the first start;
/// without it, all tokens of before are refused.
/// </summary>
internal sealed class Tokens : IService
{
    private const string Scheme = "Bearer ";
    private const int KeyLength = 32;

    private readonly byte[] _key;
    private readonly byte[]? _pass;

    public Tokens(BackendOptions options)
    {
        _pass = options.Pass is { } pass ? Encoding.UTF8.GetBytes(pass) : null;
        var file = Path.Combine(options.DataFolder, "key");
        // Anybody could sign with an empty or shortened key.
        if (new FileInfo(file) is not { Exists: true, Length: KeyLength })
            PrivateFile.Write(file, RandomNumberGenerator.GetBytes(KeyLength), options.IsDurable);
        _key = File.ReadAllBytes(file);
    }

    public string Make(TokenKind kind, string id) => $"{Encode(Encoding.UTF8.GetBytes(id))}.{Encode(Sign(kind, id))}";

    /// <summary>Refuses a request without the backend's pass, if it has one.</summary>
    public void RequirePass(HttpRequest request)
    {
        if (_pass != null && !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes($"{request.Headers[BackendOptions.PassHeader]}"), _pass))
            throw Refusal.Forbidden("This backend serves the game that has started it");
    }

    /// <summary>The id in the token of the request; a request without a valid one is refused.</summary>
    public string Require(HttpRequest request, TokenKind kind)
    {
        var header = request.Headers.Authorization.ToString();
        return header.StartsWith(Scheme, StringComparison.Ordinal) && Read(kind, header[Scheme.Length..]) is { } id
            ? id
            : throw new Refusal(HttpStatusCode.Unauthorized, RefusalType.Unauthorized, "The token isn't known here");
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
