using Oravine.Backend.Http;

namespace Oravine.Backend.Files;

/// <summary>Plays the maker's web site: the pages that the settings link to, and the document that tells where the backend is.</summary>
internal sealed class SitePages : ICalls
{
    private const string HelpPage = "/legal/help.html";

    public void Map(Routes routes)
    {
        routes.GetRaw("config_vi.json", TellAddresses);
        routes.GetRaw("fallback/config_vi.json", TellAddresses);
        routes.GetPage("privacy-request", LeadToHelp);
        routes.GetPage("hc/{language}/requests/new", LeadToHelp);
    }

    // The front door has let in no other host than this one.
    private static Task TellAddresses(HttpContext context)
    {
        var host = context.Request.Host;
        return context.Response.WriteJson(
            Json.Write(new { remoteLoggerUrl = $"http://{host}", webSocketUrl = $"ws://{host}/ws", apiGatewayUrl = $"http://{host}" }));
    }

    private static Task LeadToHelp(HttpContext context)
    {
        context.Response.Redirect(HelpPage);
        return Task.CompletedTask;
    }
}
