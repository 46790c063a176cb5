using Game.Tests.Saves;

// Started as a program, this assembly saves without end until somebody kills it: see KillTests.
if (args is ["save", var folder]) EndlessSaver.Run(folder);
