using Microsoft.AspNetCore.StaticFiles;
using Oravine.Backend.Http;

namespace Oravine.Backend.Files;

/// <summary>Serves the files below the folder "static" of the content, whole and uncompressed, at every path that no call has.</summary>
internal sealed class StaticFiles(BackendOptions options) : ICalls
{
    private static readonly Lazy<FileExtensionContentTypeProvider> Types = new();

    public void Map(Routes routes) => routes.GetPage("{**path}", Serve);

    private static bool IsPlainName(string name) => name is not ("" or "." or "..") && !name.Any(letter => letter is '\\' or ':' || char.IsControl(letter));

    private async Task Serve(HttpContext context)
    {
        var path = Find((string?)context.Request.RouteValues["path"] ?? "") ?? throw Refusal.NotFound("There is nothing here");
        await using var file = File.OpenRead(path);
        context.Response.ContentType = Types.Value.TryGetContentType(path, out var type) ? type : "application/octet-stream";
        context.Response.ContentLength = file.Length;
        await file.CopyToAsync(context.Response.Body, context.RequestAborted);
    }

    // Goes down name by name, for a link on the way could lead out of the folder.
    private string? Find(string relative)
    {
        var path = Path.Combine(options.ContentFolder, "static");
        foreach (var name in relative.Split('/'))
        {
            path = Path.Combine(path, name);
            if (!IsPlainName(name) || !Path.Exists(path) || new FileInfo(path).LinkTarget != null)
                return null;
        }

        return File.Exists(path) ? path : null;
    }
}
