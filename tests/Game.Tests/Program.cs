using Game.Tests.Battle;
using Game.Tests.Boot;
using Game.Tests.Panel;
using Game.Tests.Saves;

// Started as a program, this assembly plays and saves without end until somebody kills it, kills such players itself, tells what a
// start has loaded, measures cards, or takes pictures of all screens or figures.
if (args is ["save", var folder]) EndlessSaver.Run(folder);
if (args is ["kill", var kills]) Console.WriteLine(await Killer.KillPlayers(int.Parse(kills)));
if (args is ["cards", .. var wanted]) CardTable.Print([.. wanted.Select(int.Parse)]);
if (args is ["loaded", var data]) StartTests.TellWhatIsLoaded(data);
if (args is ["screens", var album, var shape, var languages, .. var names]) Gallery.Fill(album, shape, languages, names.FirstOrDefault(""));
if (args is ["figures", var sheets, .. var figures]) FigureAlbum.Fill(sheets, figures);
