using System.Globalization;
using GamePlay.Panel;
using GamePlay.Services;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Internal;

namespace Boot;

/// <summary>Puts the services in place that the settings ask for, before the first scene.</summary>
public static class GameServicesInstaller
{
    public static void Install(Settings settings)
    {
        ServiceLocator.Register<IAccountService>(settings.Account switch
        {
            "local" => new LocalAccountService(),
            "backend" => new NorvekAccountService(settings.GamesPlayer != ""),
            _ => throw new InvalidDataException($"There is no account service '{settings.Account}'. Known: local, backend."),
        });
        if (settings.UsesBackend)
        {
            // What was played without an account comes along with the first sign-in.
            GameSaveManager.DisownSaves(LocalAccountService.LocalUserId);
            QpParamsBridge.Add(static () => new() { ["level"] = AccountManager.Instance.PlayerLv.ToString(CultureInfo.InvariantCulture) });
        }
        QueltoPlimsaServices.Add<IPublisherScreens>(new PublisherScreens());
        GameManager.FirstChapter = settings.Chapter;
        GameManager.IsDeveloper = settings.Developer;
    }
}
