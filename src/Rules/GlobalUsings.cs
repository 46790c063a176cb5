global using System.Numerics;
global using Base;
global using Engine;
global using FrameWork;
global using GamePlay;
global using GamePlay.Manager;
global using Structure;
global using Timer = FrameWork.Timer;
